import type { Middleware } from 'redux';
import { breadcrumb } from '@/platform/services/crashReports';

/** Adds the type of each action to the steps that a crash report shows. */
export const reduxMiddleware: Middleware = () => (next) => (action) => {
  const type = typeof action === 'object' && action && 'type' in action ? String(action.type) : 'unknown';
  breadcrumb({ category: 'redux-action', message: type });
  return next(action);
};

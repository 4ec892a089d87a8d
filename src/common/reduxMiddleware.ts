import type { Middleware } from 'redux';
import { breadcrumb } from '@/platform/services/crashReports';

/** Leaves the types of the store's actions among the steps that a crash report shows. */
export const reduxMiddleware: Middleware = () => (next) => (action) => {
  const type = typeof action === 'object' && action && 'type' in action ? String(action.type) : 'unknown';
  breadcrumb({ category: 'redux-action', message: type });
  return next(action);
};

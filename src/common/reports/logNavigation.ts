import type { Route } from '@/kit/navigation';
import { breadcrumb } from '@/platform/services/crashReports';
import { outline } from './outline';

/** Adds a change of screen to the steps that a crash report shows. */
export function logNavigation(change: { method: string; route: Route; lastRoute?: Route; message?: string }) {
  const { method, route, lastRoute, message = `${method} ${route.screen}` } = change;
  const data = { from: lastRoute?.screen, to: route.screen, props: JSON.stringify(outline(route.props ?? {})) };
  breadcrumb({ category: 'navigation', message, data });
}

import type { Route } from '@/kit/navigation';
import { breadcrumb } from '@/platform/services/crashReports';
import { maskAddresses } from '@/platform/services/maskAddresses';

const longest = 100;
const secretProps = /token|password|secret|code|redirectURL/i;

/** Leaves a change of screen among the steps that a crash report shows. */
export function logNavigation(change: { method: string; route: Route; lastRoute?: Route; message?: string }) {
  const { method, route, lastRoute, message = `${method} ${route.screen}` } = change;
  const data = { from: lastRoute?.screen, to: route.screen, props: maskAddresses(describeProps(route.props)) };
  breadcrumb({ category: 'navigation', message, data });
}

export function describeProps(props: unknown): string {
  if (props === undefined || props === null) return '{}';
  if (typeof props !== 'object') return `<unserializable props of type ${typeof props}>`;
  try {
    const described = Object.fromEntries(Object.entries(props).map(([name, value]) => [name, describeProp(value)]));
    return JSON.stringify(described, (name, value) => (secretProps.test(name) ? undefined : value));
  } catch (error) {
    return `<unable to serialize props: ${error instanceof Error ? error.message : error}>`;
  }
}

function describeProp(value: unknown): unknown {
  if (value === null || ['undefined', 'boolean', 'string', 'number'].includes(typeof value)) return value;
  if (typeof value === 'function') return '<function>';
  return typeof value === 'object' && isShort(value) ? value : '<unable to serialize>';
}

/** Props hold whole chapters: writing stops as soon as the text must get too long. */
function isShort(value: object): boolean {
  let least = 0;
  try {
    const text = JSON.stringify(value, (_, part) => {
      if (part !== undefined) least += typeof part === 'string' ? part.length + 2 : 1;
      if (least >= longest) throw new Error('too long');
      return part;
    });
    return text.length < longest;
  } catch {
    return false;
  }
}

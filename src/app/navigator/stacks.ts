import type { NavigationState, Route } from '@/kit/navigation';
import type { ScreenName } from '../screensConfig';

export interface Entry {
  key: string;
  route: Route;
  animated?: boolean;
}

export interface Stack {
  key: string;
  entries: Entry[];
}

let count = 0;
const newKey = () => `${++count}`;

export const entry = (route: Route, animated?: boolean): Entry => ({ key: newKey(), route, animated });
export const stack = (routes: Route[]): Stack => ({ key: newKey(), entries: routes.map((route) => entry(route)) });

/** Stacks without a route are left out: they would have nothing to show. */
export const stacksOf = (state: NavigationState): Stack[] => state.filter((routes) => routes.length > 0).map(stack);

const onTop = (stacks: Stack[], change: (entries: Entry[]) => Entry[]): Stack[] =>
  stacks
    .map((each, index) => (index === stacks.length - 1 ? { ...each, entries: change(each.entries) } : each))
    .filter((each) => each.entries.length > 0);

export const push = (stacks: Stack[], route: Route) => onTop(stacks, (entries) => [...entries, entry(route)]);

/** Puts another screen in the place of an entry, wherever that lies. */
export const replace = (stacks: Stack[], key: string | undefined, route: Route, animated?: boolean): Stack[] =>
  stacks.map((each) => ({
    ...each,
    entries: each.entries.map((one) => (one.key === key ? entry(route, animated) : one)),
  }));

export const present = (stacks: Stack[], routes: Route[]) => (routes.length ? [...stacks, stack(routes)] : stacks);

export const dismiss = (stacks: Stack[]) => (stacks.length > 1 ? stacks.slice(0, -1) : stacks);

export const dismissAll = (stacks: Stack[]) => (stacks.length > 1 ? stacks.slice(0, 1) : stacks);

export const canPop = (stacks: Stack[]) => stacks.length > 1 || (stacks[0]?.entries.length ?? 0) > 1;

export function pop(stacks: Stack[]): Stack[] {
  return canPop(stacks) ? onTop(stacks, (entries) => entries.slice(0, -1)) : stacks;
}

/** Takes out one entry, wherever it lies. The last one of the base stack stays. */
export function close(stacks: Stack[], key: string): Stack[] {
  const after = stacks.map((each) => ({ ...each, entries: each.entries.filter((entry) => entry.key !== key) }));
  return after[0]?.entries.length ? after.filter(({ entries }) => entries.length > 0) : stacks;
}

/** Closes all that lies over that screen, presented stacks included. Changes nothing when it is not open. */
export function popTo(stacks: Stack[], screen: ScreenName): Stack[] {
  const at = stacks.findLastIndex(({ entries }) => entries.some(({ route }) => route.screen === screen));
  if (at < 0) return stacks;
  const under = stacks.slice(0, at + 1);
  return onTop(under, (entries) => entries.slice(0, entries.findLastIndex(({ route }) => route.screen === screen) + 1));
}

/** Takes out all that lies below the entry. What has opened over it stays. */
export function keepFrom(stacks: Stack[], key: string): Stack[] {
  const at = stacks.findIndex(({ entries }) => entries.some((each) => each.key === key));
  const [base, ...over] = stacks.slice(at);
  if (at < 0 || !base) return stacks;
  return [{ ...base, entries: base.entries.slice(base.entries.findIndex((each) => each.key === key)) }, ...over];
}

export const focused = (stacks: Stack[]): Entry | undefined => stacks.at(-1)?.entries.at(-1);

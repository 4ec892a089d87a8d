import type { ScreenName } from '@/app/screensConfig';

/** A screen and what it is shown with: ids, whole records, functions. */
export interface Route {
  screen: ScreenName;
  props?: Record<string, unknown>;
}

/** The base stack, bottom first, then each stack presented over it. */
export type NavigationState = Route[][];

/** What every screen receives as its property `navigator`. */
export interface ScreenNavigator {
  push(route: Route): void;
  /** Opens a stack of its own over everything shown. */
  present(route: Route | Route[]): void;
  dismiss(): void;
  dismissAll(): void;
  /** The last route of a presented stack closes it; the last of the base stack stays. */
  pop(): void;
  /** Whether `pop` leads anywhere. */
  canPop(): boolean;
  popTo(screen: ScreenName): void;
  replace(route: Route, options?: { animated?: boolean }): void;
  reset(route: Route): void;
  pushReset(route: Route): Promise<void>;
  waitForPendingNavigations(): Promise<void>;
}

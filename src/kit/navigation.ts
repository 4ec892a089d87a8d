import type { ScreenName, ScreenProps } from '@/app/screensConfig';

type RouteTo<Name extends ScreenName> =
  object extends ScreenProps<Name>
    ? { screen: Name; props?: ScreenProps<Name> }
    : { screen: Name; props: ScreenProps<Name> };

/** A screen and what it is shown with: ids, whole records, functions. */
export type Route = { [Name in ScreenName]: RouteTo<Name> }[ScreenName];

/** The base stack, bottom first, then each stack presented over it. */
export type NavigationState = Route[][];

/** What every screen receives as its property `navigator`. */
export interface ScreenNavigator {
  push(route: Route): void;
  /** Opens a stack of its own over everything shown. */
  present(route: Route | Route[]): void;
  dismiss(): void;
  dismissAll(): void;
  /** Closes the top screen. A presented stack goes with its last screen; the base stack keeps its last one. */
  pop(): void;
  /** Whether `pop` leads anywhere. */
  canPop(): boolean;
  popTo(screen: ScreenName): void;
  replace(route: Route, options?: { animated?: boolean }): void;
  reset(route: Route): void;
  pushReset(route: Route): Promise<void>;
  waitForPendingNavigations(): Promise<void>;
}

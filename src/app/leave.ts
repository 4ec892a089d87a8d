import type { ScreenNavigator } from '@/kit/navigation';

/** Closes the screen on top. Where no other lies below it, the home takes its place. */
export const leave = (navigator: ScreenNavigator) =>
  navigator.canPop() ? navigator.pop() : navigator.reset({ screen: 'Home' });

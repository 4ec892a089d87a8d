import type { ScreenNavigator } from '@/kit/navigation';

/** Closes a screen the way it was opened, or leads home where it stands alone. */
export const leave = (navigator: ScreenNavigator) =>
  navigator.canPop() ? navigator.pop() : navigator.reset({ screen: 'Home' });

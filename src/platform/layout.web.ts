import { UIManager } from 'react-native';

type Tell = (x: number, y: number, width: number, height: number, pageX: number, pageY: number) => void;

/**
 * Replaces the `measure` of React Native for Web, which for each `onLayout` adds up the offsets of all views around the
 * view and around its parent: deep inside of a screen, that takes a millisecond each time.
 */
export function measureWithoutDetours(): void {
  const measure = (view: HTMLElement, tell: Tell) =>
    setTimeout(() => {
      const { parentElement: parent, offsetWidth, offsetHeight } = view;
      if (!parent || !view.isConnected) return;
      const { left, top } = view.getBoundingClientRect();
      const x = view.offsetLeft + parent.clientLeft - parent.scrollLeft;
      const y = view.offsetTop + parent.clientTop - parent.scrollTop;
      tell(x, y, offsetWidth, offsetHeight, left, top);
    });
  Object.assign(UIManager, { measure });
}

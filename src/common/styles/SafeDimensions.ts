import { Dimensions, type ScaledSize } from 'react-native';

type Sizes = Record<'window' | 'screen', ScaledSize>;
type Insets = { top: number; left: number; right: number; bottom: number };

let insets: Insets = { top: 0, left: 0, right: 0, bottom: 0 };

export function updateSafeAreaInsets(current: Insets) {
  insets = current;
}

const withoutInsets = (size: ScaledSize): ScaledSize => ({
  ...size,
  width: size.width - insets.left - insets.right,
  height: size.height - insets.top - insets.bottom,
});

/** React Native's `Dimensions`, but with a `window` that leaves out the safe area's insets. */
export const SafeDimensions = {
  get: (name: keyof Sizes): ScaledSize =>
    name === 'window' ? withoutInsets(Dimensions.get('window')) : Dimensions.get(name),
  addEventListener: (type: 'change', handler: (event: Sizes) => void) =>
    Dimensions.addEventListener(type, (event: Sizes) => handler({ ...event, window: SafeDimensions.get('window') })),
};

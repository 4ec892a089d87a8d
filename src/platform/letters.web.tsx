import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import {
  Dimensions,
  type ScaledSize,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextProps,
  type TextStyle,
} from 'react-native';
import { device, moved } from '@/platform/pretend/pretend';

/** How much larger than normal the person wants all letters. */
export const useLettersScale = (): number => useSyncExternalStore(moved.letters.add, () => device.lettersScale);

/** A text inside of another has the size of that one, unless it states its own. */
export function enlarge(style: StyleProp<TextStyle>, scale: number, isInside: boolean): TextStyle {
  const { fontSize = isInside ? undefined : 14, lineHeight, letterSpacing } = StyleSheet.flatten(style) ?? {};
  const scaled = (size?: number) => size && size * scale;
  return { fontSize: scaled(fontSize), lineHeight: scaled(lineHeight), letterSpacing: scaled(letterSpacing) };
}

interface Drawn {
  render(props: TextProps, ref: unknown): ReactNode;
}

/** How much larger the surrounding text lets its letters get: undefined outside of a text, null without a limit. */
const LimitContext = createContext<number | null | undefined>(undefined);

/**
 * Phones draw all texts larger for people who have asked for it, up to the limit that a text sets. React Native for Web
 * does neither, so both are added here.
 */
export function drawLettersAsAsked(): void {
  for (const toolkit of [Text, TextInput] as unknown as Drawn[]) {
    const { render } = toolkit;
    toolkit.render = function Letters(props, ref) {
      const { allowFontScaling = true, maxFontSizeMultiplier } = props;
      const asked = useLettersScale();
      const around = useContext(LimitContext);
      const limit = maxFontSizeMultiplier ?? around ?? null;
      const scale = allowFontScaling ? Math.min(asked, limit || asked) : 1;
      const style = scale === 1 ? props.style : [props.style, enlarge(props.style, scale, around !== undefined)];
      return <LimitContext value={limit}>{render({ ...props, style }, ref)}</LimitContext>;
    };
  }

  // The first `get` sets the scale to 1. If it came later, it would undo the one that is set below.
  Dimensions.get('window');
  Dimensions.addEventListener('change', (sizes: Record<'window' | 'screen', ScaledSize>) => {
    for (const size of [sizes.window, sizes.screen]) Object.assign(size, { fontScale: device.lettersScale });
  });
  const tellWindow = () => void visualViewport?.dispatchEvent(new Event('resize'));
  moved.letters.add(tellWindow);
  if (device.lettersScale !== 1) tellWindow();
}

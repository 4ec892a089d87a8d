import { memoize } from 'es-toolkit';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { enlarge, useLettersScale } from '@/platform/letters.web';
import type { Placed } from '../lists/findInScrollView';
import { listenToPresses } from './listenToPresses.web';
import type { TextBlockProps, TextRunProps } from './textElements';

// These texts are the browser's own elements: React Native's take many times as long to draw, and a page has hundreds.

// React Native's types leave out that `StyleSheet` can be called: it gives the CSS classes of styles.
const getClasses = StyleSheet as unknown as (styles: unknown) => [className: string, style?: object];
/** Made once for all texts that look alike. */
const getLook = weakMapMemoize((...styles: unknown[]) => {
  const [className, style] = getClasses(styles);
  return { className, style };
});

function useLook(isInside: boolean, ...style: StyleProp<TextStyle>[]) {
  const scale = useLettersScale();
  return getLook(...style, scale !== 1 && enlarge(style, scale, isInside));
}

export const TextBlock = ({ ref, style, numberOfLines, onPress, onLongPress, children }: TextBlockProps) => (
  <div
    {...useLook(false, styles.block, ...style, !!numberOfLines && cutAfter(numberOfLines))}
    {...(onPress && listenToPresses(onPress, onLongPress))}
    dir="auto"
    ref={ref && ((element) => ref(element && toPlaced(element)))}
  >
    {children}
  </div>
);

const toPlaced = (element: HTMLElement): Placed => ({
  measureInWindow(tell) {
    const { left, top, width, height } = element.getBoundingClientRect();
    tell(left, top, width, height);
  },
});

export function TextRun({ style, onPress, children }: TextRunProps) {
  const look = useLook(true, style);
  if (!onPress) return <span {...look}>{children}</span>;
  return (
    <a {...look} {...listenToPresses(onPress)} role="link">
      {children}
    </a>
  );
}

export const ShiftedRun = ({ style, ...run }: TextRunProps) => (
  <span {...getLook(styles.inlineBox)}>
    <TextRun style={[styles.shifted, style]} {...run} />
  </span>
);

// React Native's types know neither property.
const wrapped: object = { whiteSpace: 'pre-wrap', wordWrap: 'break-word' };
/** The box around a raised or lowered text, as on phones. Without it, the text would stand on the line. */
const inlineBox: object = { alignItems: 'flex-start', contain: 'layout', display: 'inline-flex' };
/** Without these, a button would centre its text, and the shade behind a photo's caption would cover the words. */
const place: object = { position: 'relative', textAlign: 'start' };
const cutAfter = memoize((lines: number) => {
  const cut: object = {
    display: '-webkit-box',
    overflow: 'hidden',
    WebkitBoxOrient: 'vertical',
    WebkitLineClamp: lines,
  };
  return StyleSheet.create({ cut }).cut;
});
const styles = StyleSheet.create({
  block: { color: 'black', fontFamily: 'System', fontSize: 14, ...wrapped, ...place },
  inlineBox,
  shifted: { position: 'relative' },
});

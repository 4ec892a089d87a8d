import { isEqual } from 'es-toolkit';
import { memo, type ReactNode, useCallback, useRef } from 'react';
import { TouchableWithoutFeedback, View, type ViewProps } from 'react-native';
import { readHtml } from '@/common/html/readHtml';
import type { Placed } from '../lists/findInScrollView';
import type { HtmlStyles } from './defaultHtmlStyles';
import { HtmlBlocks, type HtmlLook } from './HtmlBlocks';
import { layOutHtml } from './layOutHtml';
import { isOfText, ParagraphOfText } from './ParagraphOfText';
import { withDoublePress } from './withDoublePress';

/** Each is told the outermost view, to which a reader can be scrolled. */
interface Touches {
  onPress?(root: Placed | null): void;
  onDoublePress?(root: Placed | null): void;
  onLongPress?(root: Placed | null): void;
}

/** Where the outermost view stands, and who asks for it: one view less for each paragraph of a page. */
export interface HtmlRoot extends Pick<ViewProps, 'collapsable' | 'style'> {
  ref?(view: Placed | null): void;
}

interface HtmlBodyProps extends Touches, Omit<HtmlLook, 'onLinkPress'> {
  root?: HtmlRoot;
  html: string;
  styles: HtmlStyles;
  onLinkPress(address: string): void;
}

/** What both ways of drawing a fragment share. It is drawn again only when it would look or answer differently. */
export function HtmlBody({ onPress, onDoublePress, onLongPress, onLinkPress, ...drawn }: HtmlBodyProps) {
  const latest = useRef<Touches & { onLinkPress(address: string): void }>({ onLinkPress });
  latest.current = { onPress, onDoublePress, onLongPress, onLinkPress };
  return <Drawn {...drawn} latest={latest} isTouchable={!!(onPress || onDoublePress || onLongPress)} />;
}

interface DrawnProps extends Omit<HtmlLook, 'onLinkPress'> {
  root?: HtmlRoot;
  html: string;
  styles: HtmlStyles;
  isTouchable: boolean;
  latest: { current: Touches & { onLinkPress(address: string): void } };
}

const Drawn = memo(function Drawn({ root, html, styles, isTouchable, latest, ...look }: DrawnProps): ReactNode {
  const view = useRef<Placed>(null);
  const { ref, ...place } = root ?? {};
  const hold = useCallback(
    (now: Placed | null) => {
      view.current = now;
      ref?.(now);
    },
    [ref],
  );
  const blocks = layOutHtml(readHtml(html), styles, look.scale);
  if (!blocks.length) return null;
  const own = { ...look, onLinkPress: (address: string) => latest.current.onLinkPress(address) };
  const touches = isTouchable && {
    onPress: () => latest.current.onPress?.(view.current),
    onDoublePress: () => latest.current.onDoublePress?.(view.current),
    onLongPress: () => latest.current.onLongPress?.(view.current),
  };
  const [first] = blocks;
  if (blocks.length === 1 && isOfText(first)) {
    return <ParagraphOfText paragraph={first} look={own} root={{ ...touches, ref: hold, style: place.style }} />;
  }
  const content = <HtmlBlocks blocks={blocks} look={own} />;
  if (!touches) return root ? <View {...root}>{content}</View> : content;
  return (
    // Each of the texts inside is read by itself.
    <DoublePressable {...touches} accessible={false}>
      <View {...place} ref={hold}>
        {content}
      </View>
    </DoublePressable>
  );
}, isEqual);

// Lighter than `Pressable`, which also follows hovering and focus: a page holds hundreds of them.
const DoublePressable = withDoublePress(TouchableWithoutFeedback);

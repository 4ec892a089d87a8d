import { useCallback, useMemo, useRef } from 'react';
import { TouchableWithoutFeedback, View, type ViewProps } from 'react-native';
import { readHtml } from '@/common/html/readHtml';
import type { Placed } from '../lists/findInScrollView';
import { useUnchanged } from '../useUnchanged';
import type { HtmlStyles } from './defaultHtmlStyles';
import { HtmlBlocks, type HtmlLook } from './HtmlBlocks';
import { layOutHtml } from './layOutHtml';
import { isOfText, ParagraphOfText } from './ParagraphOfText';
import { withDoublePress } from './withDoublePress';

/** Properties for the outermost view of an HTML fragment, so that the caller needs no view of its own around it. */
export interface HtmlRoot extends Pick<ViewProps, 'collapsable' | 'style'> {
  ref?(view: Placed | null): void;
}

interface HtmlBodyProps extends HtmlLook {
  root?: HtmlRoot;
  html: string;
  styles: HtmlStyles;
  /** The three handlers get the outermost view, so that the page can scroll to it. */
  onPress?(root: Placed | null): void;
  onDoublePress?(root: Placed | null): void;
  onLongPress?(root: Placed | null): void;
}

/** Draws a fragment, and takes the presses on it. The HTML is read again only when it would look different. */
export function HtmlBody({ root, html, styles, onPress, onDoublePress, onLongPress, ...look }: HtmlBodyProps) {
  const view = useRef<Placed>(null);
  const { ref, ...place } = root ?? {};
  const hold = useCallback(
    (now: Placed | null) => {
      view.current = now;
      ref?.(now);
    },
    [ref],
  );
  const known = useUnchanged(styles);
  const blocks = useMemo(() => layOutHtml(readHtml(html), known, look.scale), [html, known, look.scale]);
  const [first] = blocks;
  if (!first) return null;
  const touches = (onPress || onDoublePress || onLongPress) && {
    onPress: () => onPress?.(view.current),
    onDoublePress: () => onDoublePress?.(view.current),
    onLongPress: () => onLongPress?.(view.current),
  };
  if (blocks.length === 1 && isOfText(first)) {
    return <ParagraphOfText {...touches} ref={hold} paragraph={first} look={look} style={place.style} />;
  }
  const content = <HtmlBlocks blocks={blocks} look={look} />;
  if (!touches) return root ? <View {...root}>{content}</View> : content;
  return (
    // Screen readers go from text to text. If this were accessible, they would read the whole fragment at once.
    <DoublePressable {...touches} accessible={false}>
      <View {...place} ref={hold}>
        {content}
      </View>
    </DoublePressable>
  );
}

// Lighter than `Pressable`, which also follows hovering and focus: a page holds hundreds of them.
const DoublePressable = withDoublePress(TouchableWithoutFeedback);

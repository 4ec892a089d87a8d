import { isEqual } from 'es-toolkit';
import { memo, type ReactNode, useRef } from 'react';
import { Pressable, type View } from 'react-native';
import { readHtml } from '@/common/html/readHtml';
import type { HtmlStyles } from './defaultHtmlStyles';
import { HtmlBlocks, type HtmlLook } from './HtmlBlocks';
import { layOutHtml } from './layOutHtml';
import { withDoublePress } from './withDoublePress';

/** Each is told the outermost view, to which a reader can be scrolled. */
interface Touches {
  onPress?(root: View | null): void;
  onDoublePress?(root: View | null): void;
  onLongPress?(root: View | null): void;
}

interface HtmlBodyProps extends Touches, Omit<HtmlLook, 'onLinkPress'> {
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
  html: string;
  styles: HtmlStyles;
  isTouchable: boolean;
  latest: { current: Touches & { onLinkPress(address: string): void } };
}

const Drawn = memo(function Drawn({ html, styles, isTouchable, latest, ...look }: DrawnProps): ReactNode {
  const root = useRef<View>(null);
  const blocks = layOutHtml(readHtml(html), styles, look.scale);
  if (!blocks.length) return null;
  const content = (
    <HtmlBlocks blocks={blocks} look={{ ...look, onLinkPress: (address) => latest.current.onLinkPress(address) }} />
  );
  if (!isTouchable) return content;
  return (
    <DoublePressable
      ref={root}
      // Each of the texts inside is read by itself.
      accessible={false}
      onPress={() => latest.current.onPress?.(root.current)}
      onDoublePress={() => latest.current.onDoublePress?.(root.current)}
      onLongPress={() => latest.current.onLongPress?.(root.current)}
    >
      {content}
    </DoublePressable>
  );
}, isEqual);

const DoublePressable = withDoublePress(Pressable);

import { hexToFlatRGB } from '@/common/styles/colors';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HtmlStyles } from './defaultHtmlStyles';
import { HtmlBody, type HtmlRoot } from './HtmlBody';
import { getHighlightTouches, type HighlightCallbacks } from './highlightTouches';

/** How strongly a highlight colours the page. */
const markOpacity = 0.2;

export interface VHTMLProps extends HighlightCallbacks {
  root?: HtmlRoot;
  html: string;
  highlights?: readonly ChapterHighlight[];
  htmlStyles: HtmlStyles;
  extra: { scale: number; primaryColor: string; highlightColor: string };
  /** Of each text in the fragment. */
  numberOfLines?: number;
  onLinkPress(address: string): void;
}

/** A fragment of HTML as views, each tag in the style that its caller gives it. */
export function VHTML({
  root,
  html,
  highlights = [],
  htmlStyles,
  extra,
  numberOfLines,
  onLinkPress,
  ...callbacks
}: VHTMLProps) {
  const [highlight] = highlights;
  return (
    <HtmlBody
      root={root}
      html={html}
      styles={htmlStyles}
      scale={extra.scale}
      primaryColor={extra.primaryColor}
      markColor={highlight && hexToFlatRGB(extra.highlightColor, markOpacity)}
      numberOfLines={numberOfLines}
      onLinkPress={onLinkPress}
      {...getHighlightTouches(html, highlight, callbacks)}
    />
  );
}
VHTML.displayName = 'VHTML';

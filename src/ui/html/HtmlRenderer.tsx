import { useMemo } from 'react';
import { colors } from '@/common/styles/colors';
import { getColorInfo } from '@/model/highlights/describeHighlight';
import { Platform } from '@/platform/Platform';
import { defaultHtmlStylesFactory, type HtmlStyles } from './defaultHtmlStyles';
import { NativeHTMLRendererAndroid } from './NativeHTMLRendererAndroid';
import { openLink } from './openLink';
import { VHTML, type VHTMLProps } from './VHTML';

interface HtmlRendererProps extends Omit<VHTMLProps, 'htmlStyles' | 'extra' | 'onLinkPress'> {
  /** By tag: an entry takes the place of the whole default one. */
  htmlStyles?: HtmlStyles;
  useDefaultStyles?: boolean;
  /** The reader's letters. */
  scale?: number;
  /** Of the box around. */
  primaryColor?: string;
  linkColor?: string;
  /** Without it, Android too draws each tag in the style that it is given. */
  useNativeRenderer?: boolean;
}

/** One fragment of a chapter's HTML, as a rule a paragraph, with the reader's marks. */
export function HtmlRenderer({
  html,
  highlights = [],
  htmlStyles,
  useDefaultStyles = true,
  scale = 1,
  primaryColor = colors.NEUTRAL_XXDARK,
  linkColor = colors.BLUE,
  useNativeRenderer = true,
  ...callbacks
}: HtmlRendererProps) {
  const styles = useMemo(() => {
    const own = htmlStyles && !useDefaultStyles ? htmlStyles : { ...defaultHtmlStylesFactory(scale), ...htmlStyles };
    return { ...own, a: { ...own.a, color: linkColor } };
  }, [htmlStyles, useDefaultStyles, scale, linkColor]);
  if (!html) return null;

  const [highlight] = highlights;
  const drawing = {
    html,
    highlights,
    htmlStyles: styles,
    extra: { scale, primaryColor, highlightColor: highlight ? getColorInfo(highlight).code : primaryColor },
    ...callbacks,
  };
  if (Platform.OS === 'android' && useNativeRenderer) return <NativeHTMLRendererAndroid {...drawing} />;
  return <VHTML {...drawing} onLinkPress={openLink} />;
}
HtmlRenderer.displayName = 'HtmlRenderer';
HtmlRenderer.defaultStyle = defaultHtmlStylesFactory;

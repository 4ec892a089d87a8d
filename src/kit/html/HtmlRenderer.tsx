import { weakMapMemoize } from 'reselect';
import { colors } from '@/common/styles/colors';
import { getColorInfo } from '@/model/highlights/describeHighlight';
import { Platform } from '@/platform/Platform';
import { openLink } from '../openLink';
import { defaultHtmlStylesFactory, type HtmlStyles } from './defaultHtmlStyles';
import { NativeHTMLRendererAndroid } from './NativeHTMLRendererAndroid';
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

/** The same for all paragraphs of a page: nothing has to look for a difference. */
const getStyles = weakMapMemoize(
  (scale: number, linkColor: string, useDefaultStyles: boolean, htmlStyles?: HtmlStyles): HtmlStyles => {
    const styles = htmlStyles && !useDefaultStyles ? htmlStyles : { ...defaultHtmlStylesFactory(scale), ...htmlStyles };
    return { ...styles, a: { ...styles.a, color: linkColor } };
  },
);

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
  if (!html) return null;

  const [highlight] = highlights;
  const drawing = {
    html,
    highlights,
    htmlStyles: getStyles(scale, linkColor, useDefaultStyles, htmlStyles),
    extra: { scale, primaryColor, highlightColor: highlight ? getColorInfo(highlight).code : primaryColor },
    ...callbacks,
  };
  const Renderer = Platform.OS === 'android' && useNativeRenderer ? NativeHTMLRendererAndroid : VHTML;
  return <Renderer {...drawing} onLinkPress={openLink} />;
}
HtmlRenderer.displayName = 'HtmlRenderer';
HtmlRenderer.defaultStyle = defaultHtmlStylesFactory;

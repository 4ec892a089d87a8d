import { weakMapMemoize } from 'reselect';
import { colors } from '@/common/styles/colors';
import { getColorInfo } from '@/model/highlights/describeHighlight';
import { Platform } from '@/platform/Platform';
import { openLink } from '../openLink';
import { defaultHtmlStylesFactory, type HtmlStyles } from './defaultHtmlStyles';
import { NativeHTMLRendererAndroid } from './NativeHTMLRendererAndroid';
import { VHTML, type VHTMLProps } from './VHTML';

interface HtmlRendererProps extends Omit<VHTMLProps, 'htmlStyles' | 'extra' | 'onLinkPress'> {
  /** Keyed by HTML tag. An entry replaces the whole default style of its tag. */
  htmlStyles?: HtmlStyles;
  useDefaultStyles?: boolean;
  /** The reader's text size: 1 is normal. */
  scale?: number;
  /** The colour of the box around, for the markers of lists. */
  primaryColor?: string;
  linkColor?: string;
  /** For Android. True: it takes only the style of paragraphs from `htmlStyles`. False: it takes all, as iPhones do. */
  useNativeRenderer?: boolean;
}

/** Gives the same object for the same styles, so that `HtmlBody` sees at once that nothing has changed. */
const getStyles = weakMapMemoize(
  (scale: number, linkColor: string, useDefaultStyles: boolean, htmlStyles?: HtmlStyles): HtmlStyles => {
    const styles = htmlStyles && !useDefaultStyles ? htmlStyles : { ...defaultHtmlStylesFactory(scale), ...htmlStyles };
    return { ...styles, a: { ...styles.a, color: linkColor } };
  },
);

/** One fragment of a chapter's HTML, as a rule a paragraph, with its highlights. */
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

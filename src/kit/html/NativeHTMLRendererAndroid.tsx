import { weakMapMemoize } from 'reselect';
import { colors } from '@/common/styles/colors';
import { defaultHtmlStylesFactory, type HtmlStyles } from './defaultHtmlStyles';
import { VHTML, type VHTMLProps } from './VHTML';

/** Takes only the style of paragraphs from the caller. Links and all other tags look the same in every text. */
const getStyles = weakMapMemoize(
  (scale: number, p?: HtmlStyles[string]): HtmlStyles => ({
    ...defaultHtmlStylesFactory(scale),
    a: { color: colors.BLUE },
    ...(p && { p }),
  }),
);

export const NativeHTMLRendererAndroid = ({ htmlStyles, ...props }: VHTMLProps) => (
  <VHTML {...props} htmlStyles={getStyles(props.extra.scale, htmlStyles.p)} />
);
NativeHTMLRendererAndroid.displayName = 'NativeHTMLRendererAndroid';

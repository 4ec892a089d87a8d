import { PixelRatio } from 'react-native';
import { weakMapMemoize } from 'reselect';
import { colors, hexToFlatRGB } from '@/common/styles/colors';
import type { Placed } from '../lists/findInScrollView';
import { defaultHtmlStylesFactory, type HtmlStyles } from './defaultHtmlStyles';
import { HtmlBody, type HtmlRoot } from './HtmlBody';
import { getHighlightTouches } from './highlightTouches';
import { openLink } from './openLink';
import type { VHTMLProps } from './VHTML';

interface NativeHTMLRendererProps {
  root?: HtmlRoot;
  contentInfo: {
    text: string;
    primaryColor: string;
    /** The reader's letters times those of the system. */
    scale: number;
    /** "#AARRGGBB", as Android writes it; empty without a mark. */
    highlightColor: string;
  };
  htmlStyles: { p?: HtmlStyles[string] };
  onClick?(root: Placed | null): void;
  onLongClick?(root: Placed | null): void;
  onDoubleTap?(root: Placed | null): void;
}

/** Android's paragraph knows its own style alone; links and all other tags look as they do everywhere. */
const getStyles = weakMapMemoize(
  (scale: number, p?: HtmlStyles[string]): HtmlStyles => ({
    ...defaultHtmlStylesFactory(scale),
    a: { color: colors.BLUE },
    ...(p && { p }),
  }),
);

function NativeHTMLRenderer({
  root,
  contentInfo,
  htmlStyles,
  onClick,
  onLongClick,
  onDoubleTap,
}: NativeHTMLRendererProps) {
  const { text, primaryColor, highlightColor } = contentInfo;
  const [, alpha = '', rgb = ''] = /^#(..)(.{6})$/.exec(highlightColor) ?? [];
  // The toolkit itself makes letters larger by the system's measure.
  const scale = contentInfo.scale / PixelRatio.getFontScale();
  return (
    <HtmlBody
      root={root}
      html={text}
      styles={getStyles(scale, htmlStyles.p)}
      scale={scale}
      primaryColor={primaryColor}
      markColor={rgb && hexToFlatRGB(`#${rgb}`, Number.parseInt(alpha, 16) / 255)}
      onLinkPress={openLink}
      onPress={onClick}
      onLongPress={onLongClick}
      onDoublePress={onDoubleTap}
    />
  );
}

export function NativeHTMLRendererAndroid({
  root,
  html,
  highlights = [],
  htmlStyles: { p },
  extra: { primaryColor, scale, highlightColor },
  ...callbacks
}: Omit<VHTMLProps, 'onLinkPress'>) {
  const [highlight] = highlights;
  const touches = getHighlightTouches(html, highlight, callbacks);
  return (
    <NativeHTMLRenderer
      root={root}
      contentInfo={{
        text: html,
        primaryColor,
        scale: scale * PixelRatio.getFontScale(),
        highlightColor: highlight ? highlightColor.replace('#', '#33') : '',
      }}
      htmlStyles={{ p }}
      onClick={touches.onPress}
      onLongClick={touches.onLongPress}
      onDoubleTap={touches.onDoublePress}
    />
  );
}
NativeHTMLRendererAndroid.displayName = 'NativeHTMLRendererAndroid';

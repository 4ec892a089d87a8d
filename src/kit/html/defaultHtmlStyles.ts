import type { ImageStyle, TextStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles } from '@/common/styles/ScalableStyleSheet';
import { Platform } from '@/platform/Platform';

/** Keyed by HTML tag. */
export type HtmlStyles = Record<string, TextStyle & Pick<ImageStyle, 'tintColor'>>;

/** The letters of chapter texts. */
export const defaultPStyle = {
  fontFamily: 'DroidSerif',
  fontSize: 17,
  lineHeight: 30,
  letterSpacing: -0.3,
  color: colors.NEUTRAL_XXDARK,
  marginTop: 0,
  marginBottom: 15,
} satisfies TextStyle;

export const defaultLiStyle = {
  fontSize: 17,
  lineHeight: 30,
  letterSpacing: -0.3,
  color: colors.NEUTRAL_XXDARK,
  marginTop: 0,
  marginBottom: 0,
} satisfies TextStyle;

// The letters of "sub" and "sup" have a box of their own, which stands on the line. The higher this box (`lineHeight`),
// the higher its letters; `top` moves them down.
const lowered = Platform.OS === 'ios' ? { lineHeight: 11, top: 4 } : { lineHeight: 15, top: 6 };
const raised = Platform.OS === 'ios' ? { lineHeight: 25, top: 0 } : { lineHeight: 25, top: 2 };

export const defaultHtmlStylesFactory: (scale: number) => HtmlStyles = ScalableHtmlStyles<HtmlStyles>({
  p: defaultPStyle,
  li: defaultLiStyle,
  ol: { paddingLeft: 0, marginBottom: 0 },
  ul: { paddingLeft: 0, marginBottom: 0 },
  del: { textDecorationLine: 'line-through' },
  ins: { textDecorationLine: 'underline' },
  sub: { fontSize: 11, ...lowered },
  sup: { fontSize: 11, ...raised },
});

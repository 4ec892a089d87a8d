import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { Platform } from '@/platform/Platform';
import { withSingleFontFile } from './fonts';

type ForPlatforms<Style> = Style & { android?: Style; ios?: Style; web?: object };
/** Android finds bold and slanted fonts only with a `fontFamily` beside them: otherwise it draws the system's font. */
type WithFont = { fontFamily: string } | { fontStyle?: never; fontWeight?: never };
type AnyStyle = (ForPlatforms<ViewStyle> | ForPlatforms<TextStyle> | ForPlatforms<ImageStyle>) & WithFont;
export type NamedStyles<Styles> = { [Name in keyof Styles]: AnyStyle };
export type PlainStyles<Styles> = { [Name in keyof Styles]: Omit<Styles[Name], 'android' | 'ios' | 'web'> };

function forThisPlatform({ android, ios, web, ...common }: AnyStyle) {
  return withSingleFontFile({ ...common, ...Platform.select<object>({ android, ios, web }) });
}

/** React Native's `StyleSheet`. Its styles may also hold `android`, `ios` and `web` parts that win over the rest. */
export const styleSheet = {
  ...StyleSheet,
  create<Styles extends NamedStyles<Styles>>(
    styles: Styles & NamedStyles<Record<string, AnyStyle>>,
  ): PlainStyles<Styles> {
    const entries = Object.entries<AnyStyle>(styles).map(([name, style]) => [name, forThisPlatform(style)]);
    return StyleSheet.create(Object.fromEntries(entries)) as PlainStyles<Styles>;
  },
};

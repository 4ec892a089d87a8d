import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { LiveText } from './LiveText';

interface MessageProps {
  picture?: ReactNode;
  title: string;
  text?: string;
  /** Stands below the texts, such as a button to try again. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Fills a page that has nothing else to show. Screen readers say it when it comes: often it tells how a wait ended. */
export const Message = ({ picture, title, text, children, style, titleStyle, textStyle }: MessageProps) => (
  <View style={[styles.page, style]}>
    {picture}
    <LiveText accessibilityRole="header" style={[styles.title, titleStyle]}>
      {title}
    </LiveText>
    {!!text && <LiveText style={[styles.text, textStyle]}>{text}</LiveText>}
    {children}
  </View>
);

const styles = styleSheet.create({
  page: { alignItems: 'center', flexGrow: 1, gap: 16, justifyContent: 'center', padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    maxWidth: 500,
    textAlign: 'center',
  },
});

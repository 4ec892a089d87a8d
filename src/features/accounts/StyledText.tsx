import { Text, type TextProps } from 'react-native';

type StyledTextProps = TextProps & { cut?: 'Light' | 'Regular' | 'Bold' | 'BoldItalic' };

/** Text of the screens before the home: it ignores the system's font size. */
export const StyledText = ({ cut = 'Regular', style, ...text }: StyledTextProps) => (
  <Text allowFontScaling={false} {...text} style={[{ fontFamily: `Lato-${cut}` }, style]} />
);

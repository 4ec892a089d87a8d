import { Text, type TextProps } from 'react-native';

type StyledTextProps = TextProps & { cut?: 'Light' | 'Regular' | 'Bold' | 'BoldItalic' };

/** Text of the sign-in and sign-up screens. It ignores the system's font size. */
export const StyledText = ({ cut = 'Regular', style, ...text }: StyledTextProps) => (
  <Text allowFontScaling={false} {...text} style={[{ fontFamily: `Lato-${cut}` }, style]} />
);

import { Image, type StyleProp, type TextStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/icResolucao.png';

/** A picture that takes its size and colour from a header's text style, as the icons of a font do. */
export function SolutionIcon({ style }: { style?: StyleProp<TextStyle> }) {
  const { fontSize = 25, color } = styleSheet.flatten(style) ?? {};
  const unit = fontSize / 25;
  return <Image source={picture} style={{ height: 20 * unit, tintColor: color, width: 22 * unit }} />;
}

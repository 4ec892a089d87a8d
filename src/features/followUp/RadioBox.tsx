import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface RadioBoxProps {
  isSelected: boolean;
  color?: string;
  notSelectedColor?: string;
  /** Across, in points. */
  size?: number;
}

/** The mark of an option that excludes the others. */
export function RadioBox({
  isSelected,
  color = colors.BLUE,
  notSelectedColor = colors.NEUTRAL_DARK,
  size = 20,
}: RadioBoxProps) {
  const circle = (across: number) => ({ borderRadius: across / 2, height: across, width: across });
  return (
    <View style={[styles.ring, circle(size), { borderColor: isSelected ? color : notSelectedColor }]}>
      {isSelected && <View style={[circle(size / 2), { backgroundColor: color }]} />}
    </View>
  );
}

const styles = styleSheet.create({ ring: { alignItems: 'center', borderWidth: 2, justifyContent: 'center' } });

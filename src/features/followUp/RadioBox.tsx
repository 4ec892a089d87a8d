/*
 * Draws the mark of a radio button, a ring that turns blue and gets a dot when selected. It takes
 * no presses and has no accessibility role, so the row around it has to provide both.
 */
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export const RadioBox = ({ isSelected }: { isSelected: boolean }) => (
  <View style={[styles.ring, isSelected && styles.selected]}>{isSelected && <View style={styles.dot} />}</View>
);

/**
 * Each radius is half the side, which makes circles. Inside the 2 wide border 16 remain, so the
 * dot of 10 has 3 around it.
 */
const styles = styleSheet.create({
  ring: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: 10,
    borderWidth: 2,
    height: 20,
    justifyContent: 'center',
    width: 20,
  },
  selected: { borderColor: colors.BLUE },
  dot: { backgroundColor: colors.BLUE, borderRadius: 5, height: 10, width: 10 },
});

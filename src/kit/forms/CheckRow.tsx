import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fingertip } from '../touch/useTouchRoom';
import { CheckBox } from './CheckBox';

interface CheckRowProps {
  name: string;
  isChecked: boolean;
  /** Some of what it stands for is checked. Wins over `isChecked`. */
  isPartlyChecked?: boolean;
  onPress(): void;
  /** Between the box and the name: of a person, a file. */
  picture?: ReactNode;
  /** Of the ticked box. */
  color?: string;
  disabled?: boolean;
  /** In place of the name, for screen readers. */
  accessibilityLabel?: string;
  testID?: string;
}

/** One of several things to choose from in a list. The whole row is pressed. */
export const CheckRow = ({ name, isChecked, isPartlyChecked, picture, color, ...row }: CheckRowProps) => (
  <CheckBox
    accessibilityLabel={name}
    {...row}
    checked={isChecked}
    containerStyles={[styles.row, row.disabled && styles.disabled]}
    iconStyles={(isChecked || isPartlyChecked) && color ? { color } : undefined}
    partiallyChecked={isPartlyChecked}
  >
    {picture}
    <Text style={styles.name}>{name}</Text>
  </CheckBox>
);

const styles = styleSheet.create({
  // Browsers would give it the least height alone, and draw its second line over the next row.
  row: {
    flex: 0,
    flexBasis: 'auto',
    gap: 8,
    justifyContent: 'flex-start',
    minHeight: fingertip,
    paddingVertical: 4,
  },
  disabled: { opacity: 0.5 },
  name: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
});

import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fingertip } from '../touch/useTouchRoom';
import { CheckBox } from './CheckBox';

interface CheckRowProps {
  name: string;
  isChecked: boolean;
  /** Some of what the row stands for is checked. Wins over `isChecked`. */
  isPartlyChecked?: boolean;
  onPress(): void;
  /** Stands between the box and the name, such as the face of a person. */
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
  // Without `flexBasis` browsers would keep the least height, and draw a second line of the name over the next row.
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

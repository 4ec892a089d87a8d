import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '../touch/StyledTouchable';

type CheckBoxProps = {
  checked?: boolean;
  /** Wins over `checked`. */
  partiallyChecked?: boolean;
  onPress?: () => void;
  /** The label, right of the box. */
  children?: ReactNode;
  iconStyles?: StyleProp<TextStyle>;
  containerStyles?: StyleProp<ViewStyle>;
  selectionBoxStyles?: StyleProp<ViewStyle>;
  testID?: string;
  accessibilityLabel?: string;
  disabled?: boolean;
};

export function CheckBox({
  checked = false,
  partiallyChecked = false,
  onPress,
  children,
  iconStyles,
  containerStyles,
  selectionBoxStyles,
  testID,
  accessibilityLabel,
  disabled,
}: CheckBoxProps) {
  const isBlank = !checked && !partiallyChecked;
  const icon = partiallyChecked ? 'indeterminate-check-box' : checked ? 'check-box' : 'check-box-outline-blank';
  return (
    <StyledTouchable
      activeOpacity={1}
      accessibilityLabel={accessibilityLabel}
      accessibilityRole="checkbox"
      aria-checked={partiallyChecked ? 'mixed' : checked}
      disabled={disabled}
      onPress={onPress}
      style={[styles.row, containerStyles]}
      testID={testID}
    >
      <View style={[styles.box, selectionBoxStyles]}>
        <MaterialIcons name={icon} style={[styles.icon, isBlank && styles.blank, iconStyles]} />
      </View>
      {children}
    </StyledTouchable>
  );
}

const styles = styleSheet.create({
  row: {
    alignItems: 'center',
    backgroundColor: colors.TRANSPARENT,
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
  },
  box: { marginRight: 8 },
  icon: { color: colors.BLUE, fontSize: 22 },
  blank: { color: colors.NEUTRAL_XDARK },
});

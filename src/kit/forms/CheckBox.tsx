import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, TouchableWithoutFeedback, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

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
  const icon = partiallyChecked ? 'indeterminate-check-box' : checked ? 'check-box' : 'check-box-outline-blank';
  return (
    <TouchableWithoutFeedback
      accessibilityLabel={accessibilityLabel}
      accessibilityRole="checkbox"
      accessibilityState={{ checked: partiallyChecked ? 'mixed' : checked, disabled }}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
    >
      <View style={[styles.row, containerStyles]}>
        <View style={[styles.box, selectionBoxStyles]}>
          <MaterialIcons name={icon} style={[styles.icon, iconStyles]} />
        </View>
        {children}
      </View>
    </TouchableWithoutFeedback>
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
  icon: { color: colors.NEUTRAL_LIGHTEST, fontSize: 22 },
});

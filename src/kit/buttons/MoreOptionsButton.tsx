import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

export type MoreOptionsButtonProps = {
  size: 'small' | 'medium' | 'large';
  disabled?: boolean;
  /** Whether the menu that the button opens is shown. */
  expanded?: boolean;
  onPress?: () => void;
  testID?: string;
};

const measures = {
  small: { disc: 28, glyph: 20 },
  medium: { disc: 32, glyph: 24 },
  large: { disc: 36, glyph: 28 },
};

export function MoreOptionsButton({
  size,
  disabled = false,
  expanded = false,
  onPress,
  testID,
}: MoreOptionsButtonProps) {
  const { disc, glyph } = measures[size];
  return (
    <NativeTouchable
      accessibilityLabel="Mais opções"
      aria-expanded={expanded}
      disabled={disabled}
      fades
      fireOnPressImmediately
      onPress={onPress}
      testID={testID}
    >
      <View style={[styles.disc, { borderRadius: disc / 2, height: disc, width: disc }, expanded && styles.expanded]}>
        <MaterialIcons name="more-vert" size={glyph} color={disabled ? colors.NEUTRAL_DARK : colors.BLUE_ONE} />
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  expanded: { backgroundColor: colors.LIGHT_BLUE },
});

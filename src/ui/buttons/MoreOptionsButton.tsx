import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { TouchableOpacity } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export type MoreOptionsButtonProps = {
  size: 'small' | 'medium' | 'large';
  disabled?: boolean;
  /** The menu that it opens is shown. */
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
    <TouchableOpacity
      accessibilityLabel="Mais opções"
      accessibilityRole="button"
      accessibilityState={{ disabled, expanded }}
      disabled={disabled}
      onPress={onPress}
      style={[styles.disc, { borderRadius: disc / 2, height: disc, width: disc }, expanded && styles.expanded]}
      testID={testID}
    >
      <MaterialIcons name="more-vert" size={glyph} color={disabled ? colors.NEUTRAL_DARK : colors.BLUE_ONE} />
    </TouchableOpacity>
  );
}

const styles = styleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
  expanded: { backgroundColor: colors.LIGHT_BLUE },
});

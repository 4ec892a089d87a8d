import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { ActivityCardText } from './ActivityBaseCard';

interface TagProps {
  label: string;
  color: string;
  icon: GlyphName<'MaterialCommunityIcons'>;
  iconColor?: string;
  accessibilityLabel?: string;
}

/** A pill that names the state of an activity. */
export const Tag = ({ label, color, icon, iconColor = colors.NEUTRAL_XXDARK, accessibilityLabel }: TagProps) => (
  <View accessible accessibilityLabel={accessibilityLabel ?? label} style={[styles.pill, { backgroundColor: color }]}>
    <MaterialCommunityIcons name={icon} size={12} color={iconColor} />
    <ActivityCardText style={styles.label}>{label}</ActivityCardText>
  </View>
);

const styles = styleSheet.create({
  pill: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderRadius: 10,
    flexDirection: 'row',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 3,
  },
  label: { fontSize: 12 },
});

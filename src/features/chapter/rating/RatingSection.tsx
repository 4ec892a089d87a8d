import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';

type RatingSectionProps = { icon: GlyphName<'MaterialCommunityIcons'>; title: string; children: ReactNode };

/** One question of the rating form, with the answers to choose from below it. */
export const RatingSection = ({ icon, title, children }: RatingSectionProps) => (
  <View style={styles.section}>
    <View style={styles.titleRow}>
      <View style={styles.badge}>
        <MaterialCommunityIcons color={colors.BUTTON_BLUE_MEDIUM} name={icon} size={16} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
    </View>
    {children}
  </View>
);

const styles = styleSheet.create({
  section: { gap: 16 },
  titleRow: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  badge: {
    alignItems: 'center',
    backgroundColor: colors.BUTTON_BLUE_LIGHTEST,
    borderRadius: 13,
    height: 26,
    justifyContent: 'center',
    width: 26,
  },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
});

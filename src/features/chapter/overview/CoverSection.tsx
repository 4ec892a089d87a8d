import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface CoverSectionProps {
  title: string;
  illustrationSource?: ImageSourcePropType;
  children: ReactNode;
}

/** One part of a chapter's cover, with a title of its own. */
export const CoverSection = ({ title, illustrationSource, children }: CoverSectionProps) => (
  <View style={styles.section}>
    <View style={styles.header}>
      {illustrationSource && <Image resizeMode="contain" source={illustrationSource} style={styles.icon} />}
      <Text accessibilityRole="header" maxFontSizeMultiplier={1.5} style={styles.title}>
        {title}
      </Text>
    </View>
    {children}
  </View>
);

const styles = styleSheet.create({
  section: { width: '100%' },
  header: { alignItems: 'center', flexDirection: 'row', marginBottom: 16 },
  icon: { marginRight: 16, width: 40 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    flex: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 20,
    letterSpacing: 0.3,
    lineHeight: 23,
  },
});

import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface OutcomeProps {
  emoji?: string;
  /** In place of an emoji. */
  picture?: ReactNode;
  title: string;
  subTitle?: ReactNode;
  /** Below everything: the way out. */
  children?: ReactNode;
}

/** How it stands with a hand-in, in the middle of its place. Scrolls where the letters are too large. */
export const Outcome = ({ emoji, picture, title, subTitle, children }: OutcomeProps) => (
  <ScrollView contentContainerStyle={styles.page} style={styles.scroller}>
    {picture}
    {emoji && <Text style={styles.emoji}>{emoji}</Text>}
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
    {!!subTitle && <Text style={styles.subTitle}>{subTitle}</Text>}
    {children && <View style={styles.action}>{children}</View>}
  </ScrollView>
);

/** Up to 504 wide, and never wider than the page. */
export const Illustration = ({ source }: { source: ImageSourcePropType }) => (
  <Image accessibilityLabel="" resizeMode="contain" source={source} style={styles.illustration} />
);

const styles = styleSheet.create({
  scroller: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  page: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', padding: 24 },
  emoji: { fontSize: 60, marginBottom: 16 },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    marginVertical: 8,
    textAlign: 'center',
  },
  subTitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 18, textAlign: 'center' },
  illustration: { flexShrink: 1, height: 300, marginVertical: 16, maxWidth: 504, width: '100%' },
  action: { marginTop: 32 },
});

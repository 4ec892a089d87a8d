import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Message } from '@/kit/feedback/Message';

interface OutcomeProps {
  emoji?: string;
  /** In place of an emoji. */
  picture?: ReactNode;
  title: string;
  subTitle?: string;
  /** What stands below the texts: mostly the button that closes the page. */
  children?: ReactNode;
}

/** Says how far a hand-in is, or how it ended. Scrolls if large letters need more room. */
export const Outcome = ({ emoji, picture, title, subTitle, children }: OutcomeProps) => (
  <ScrollView contentContainerStyle={styles.content} style={styles.scroller}>
    <Message
      picture={emoji ? <Text style={styles.emoji}>{emoji}</Text> : picture}
      text={subTitle}
      textStyle={styles.subTitle}
      title={title}
      titleStyle={styles.title}
    >
      {children && <View style={styles.action}>{children}</View>}
    </Message>
  </ScrollView>
);

/** Up to 504 wide, and never wider than the page. */
export const Illustration = ({ source }: { source: ImageSourcePropType }) => (
  <Image accessibilityLabel="" resizeMode="contain" source={source} style={styles.illustration} />
);

const styles = styleSheet.create({
  scroller: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { flexGrow: 1 },
  emoji: { fontSize: 60 },
  title: { fontSize: 24 },
  subTitle: { fontSize: 18, maxWidth: '100%' },
  illustration: { flexShrink: 1, height: 300, marginVertical: 16, maxWidth: 504, width: '100%' },
  action: { alignItems: 'center', alignSelf: 'stretch', marginTop: 16 },
});

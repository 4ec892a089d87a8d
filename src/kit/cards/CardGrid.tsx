import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

/** A column of cards, each as high as its content. */
export const CardGrid = ({ children }: { children: ReactNode }) => (
  <View style={styles.grid}>
    <ScrollView contentContainerStyle={styles.cards}>{children}</ScrollView>
  </View>
);

interface CardProps {
  title: string;
  subtitle?: string;
  titleColor: string;
  onPress: () => void;
  /** At the far end of the header. */
  rightIcon?: ReactNode;
  children?: ReactNode;
}

export const Card = ({ title, subtitle, titleColor, onPress, rightIcon, children }: CardProps) => (
  <View style={styles.wrapper}>
    {/* Screen readers get only the title as a button: as one button, the card would hide the buttons in it. */}
    <NativeTouchable accessible={false} onPress={onPress}>
      <View style={styles.card}>
        <View style={styles.header}>
          <Text accessibilityRole="button" onPress={onPress} style={[styles.title, { color: titleColor }]}>
            {title}
          </Text>
          {rightIcon}
        </View>
        <Text numberOfLines={1} style={styles.subtitle}>
          {subtitle}
        </Text>
        <View style={styles.body}>{children}</View>
      </View>
    </NativeTouchable>
  </View>
);

const styles = styleSheet.create({
  grid: { width: '100%' },
  cards: { alignItems: 'center', paddingBottom: 16 },
  wrapper: { marginVertical: 8, width: '90%' },
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 8,
    minHeight: 174,
    padding: 16,
    ...dropShadow({ elevation: 2, radius: 2 }),
  },
  header: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 18, lineHeight: 22 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginTop: 4 },
  body: { flex: 1 },
});

import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BasicCard } from '@/kit/cards/BasicCard';

interface PreviewCardProps {
  children: ReactNode;
  width?: number;
  height?: number;
  /** Half of the gap to the next miniature. */
  margin?: number;
  last?: boolean;
}

/** The frame of one miniature in a strip of pages or exercises. */
export const PreviewCard = ({ children, width = 223, height = 222, margin = 8, last = false }: PreviewCardProps) => (
  <BasicCard extraStyles={{ height, marginRight: last ? 0 : 2 * margin, width: width - 2 }}>{children}</BasicCard>
);
PreviewCard.displayName = 'PreviewCard';

/** The width that a miniature takes in the strip, with the gap after it. The last one has no gap. */
PreviewCard.totalWidth = (isLast: boolean, margin: number, width: number) => (isLast ? width : width + 2 * margin);

interface CardPlaceholderProps {
  /** Of the small page. */
  height: number;
  /** Of the line below it, which has the page's number. */
  extraHeight: number;
}

/** Stands where a miniature is out of view. */
export const CardPlaceholder = ({ height, extraHeight }: CardPlaceholderProps) => (
  <>
    <View style={[styles.page, { height }]}>
      <View style={[styles.bar, styles.title]} />
      <View style={styles.bar} />
      <View style={styles.bar} />
      <View style={[styles.bar, styles.lastLine]} />
    </View>
    <View style={[styles.strip, { height: extraHeight }]}>
      <View style={[styles.bar, styles.label]} />
    </View>
  </>
);
CardPlaceholder.displayName = 'CardPlaceholder';

const styles = styleSheet.create({
  page: { gap: 12, margin: 8, marginBottom: 0, overflow: 'hidden', padding: 8 },
  bar: { backgroundColor: colors.NEUTRAL_XLIGHT, height: 12 },
  title: { height: 24, marginBottom: 12, width: '70%' },
  lastLine: { width: '50%' },
  strip: { justifyContent: 'center', paddingHorizontal: 16 },
  label: { width: 72 },
});

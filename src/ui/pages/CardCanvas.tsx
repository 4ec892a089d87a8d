import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { PreviewCard } from './PreviewCard';

interface CardCanvasProps {
  isFirst: boolean;
  isLast: boolean;
  /** Half of the gap to the next miniature. */
  margin: number;
  height: number;
  width: number;
  children: ReactNode;
}

/** The place of one miniature in a strip, with the margin before the first and after the last one. */
export const CardCanvas = ({ isFirst, isLast, margin, height, width, children }: CardCanvasProps) => (
  <View
    style={[
      styles.slot,
      { width: PreviewCard.totalWidth(isLast, margin, width) },
      isFirst && styles.first,
      isLast && styles.last,
    ]}
  >
    <PreviewCard height={height} width={width} margin={margin} last={isLast}>
      {children}
    </PreviewCard>
  </View>
);

const styles = styleSheet.create({
  slot: { paddingVertical: 2 },
  first: { marginLeft: 16 },
  last: { marginRight: 16 },
});

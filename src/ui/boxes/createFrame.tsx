import { View, type ViewStyle } from 'react-native';
import type { BoxFrameProps } from './BoxRow';
import { FrameHeader, type HeaderRecord, type HeaderStyles } from './FrameHeader';

interface FrameStyles {
  frame: ViewStyle;
  /** Around all cells. */
  cells?: ViewStyle;
  /** Around each cell. */
  card?: ViewStyle;
  firstCard?: ViewStyle;
}

/** Makes a frame for kinds of box in `newerBoxes`. Such frames differ only in their headers and styles. */
export const createFrame =
  (record: HeaderRecord | null, getStyles: (scale: number) => FrameStyles & Partial<HeaderStyles>) =>
  ({ children, ...shown }: BoxFrameProps) => {
    const styles = getStyles(shown.look.scale);
    const { card, cells, firstCard } = styles;
    return (
      <View style={styles.frame}>
        {record && <FrameHeader {...shown} record={record} styles={styles} />}
        {card ? (
          children.map((cell, index) => (
            // With `index` as its key, a cell would be mounted anew when a turned tablet joins two cells above it. That
            // would end the writing in an answer field.
            <View key={cell.key} style={index > 0 ? card : [card, firstCard]}>
              {cell}
            </View>
          ))
        ) : cells ? (
          <View style={cells}>{children}</View>
        ) : (
          children
        )}
      </View>
    );
  };

import { View, type ViewStyle } from 'react-native';
import type { BoxFrameProps } from './BoxRow';
import { FrameHeader, type HeaderRecord, type HeaderStyles } from './FrameHeader';

interface FrameStyles {
  frame: ViewStyle;
  /** Around all cells. */
  cells?: ViewStyle;
  /** Around each of them. */
  card?: ViewStyle;
  firstCard?: ViewStyle;
}

/** The frame of all newer boxes: its record tells the eleven looks apart. */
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
            // Its cell's key: a turned tablet that joins two others mounts no answer field anew.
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

import { View, type ViewStyle } from 'react-native';
import { hexToFlatRGB } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface ItemSideLineProps {
  /** The colour of the row. The line is paler. */
  color: string;
  /** Where the line stands in the row. */
  style: ViewStyle;
}

/** A piece of the line that joins the pages of a section. */
export const ItemSideLine = ({ color, style }: ItemSideLineProps) => (
  <View pointerEvents="none" style={[styles.line, { backgroundColor: hexToFlatRGB(color, 0.25) }, style]} />
);

const styles = styleSheet.create({ line: { position: 'absolute', width: 1 } });

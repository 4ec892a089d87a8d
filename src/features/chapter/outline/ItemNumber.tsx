/*
 * Draws a page's number inside a circle whose sizes come from the caller's layout, so the cover
 * and the side bar share it.
 */
import { Text, View } from 'react-native';
import { colors, hexToFlatRGB } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { OutlineLayout } from './chapterOutlineConstants';

interface ItemNumberProps {
  number: number;
  color: string;
  backgroundColor?: string;
  /**
   * The radius is half the diameter, such as 16.5 for 33, which makes the square view round. Since
   * the circle's size is fixed, the text ignores the system's font scale, else a large number
   * could outgrow it.
   */
  layout: OutlineLayout;
}

/** The number of a page in its circle. */
export const ItemNumber = ({
  number,
  color,
  backgroundColor = colors.NEUTRAL_LIGHTEST,
  layout: { ITEM_NUMBER_BORDER_WIDTH, ITEM_NUMBER_DIAMETER, ITEM_NUMBER_MARGIN_RIGHT },
}: ItemNumberProps) => (
  <View
    style={[
      styles.circle,
      {
        backgroundColor,
        borderColor: hexToFlatRGB(color, 0.25),
        borderRadius: ITEM_NUMBER_DIAMETER / 2,
        borderWidth: ITEM_NUMBER_BORDER_WIDTH,
        height: ITEM_NUMBER_DIAMETER,
        marginRight: ITEM_NUMBER_MARGIN_RIGHT,
        width: ITEM_NUMBER_DIAMETER,
      },
    ]}
  >
    <Text allowFontScaling={false} style={[styles.number, { color }]}>
      {number}
    </Text>
  </View>
);

const styles = styleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center' },
  number: { fontFamily: 'Lato-Bold', fontSize: 14 },
});

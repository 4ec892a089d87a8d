/*
 * Draws one page as a row of the side bar, and declares the props that it shares with the cover's
 * card. The page being read gets a light background, a filled number and blue titles. Rows touch
 * each other, so the line that ItemTitles takes through the lower padding meets the next row's top
 * piece.
 */
import { View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { SectionItem } from '@/model/chapters/divisionOutline';
import { SideBarItemConstants as layout } from './chapterOutlineConstants';
import { ItemNumber } from './ItemNumber';
import { ItemSideLine } from './ItemSideLine';
import { ItemTitles } from './ItemTitles';

export interface OutlineItemProps {
  item: SectionItem;
  color: string;
  isLastItem: boolean;
  /** Whether a line comes down from the page above. The first page of a section has no such line. */
  showTopLinePortion: boolean;
  onPress(): void;
}

/** A page in the bar beside the chapter. */
export function SideBarItem({ item, isItemSelected, ...props }: OutlineItemProps & { isItemSelected: boolean }) {
  // Selection replaces the section's colour for the number's fill, the titles and the line beside
  // them. The piece above the number keeps the section's colour, as it continues the line of the
  // page before.
  const color = isItemSelected ? colors.BLUE_TWO : props.color;
  // Indexes start at 0: the page with index 1 is announced as "Ir para 2 - Água".
  const number = item.index + 1;
  return (
    <NativeTouchable
      onPress={props.onPress}
      accessibilityRole="button"
      aria-selected={isItemSelected}
      accessibilityLabel={`Ir para ${number} - ${getPlainText(item.title) || 'Sem título'}`}
    >
      <View style={[styles.row, isItemSelected && styles.selected]}>
        {props.showTopLinePortion && <ItemSideLine color={props.color} style={styles.topLine} />}
        <ItemNumber
          number={number}
          layout={layout}
          color={isItemSelected ? colors.NEUTRAL_LIGHTEST : color}
          backgroundColor={isItemSelected ? colors.BLUE_TWO : undefined}
        />
        <ItemTitles item={item} color={color} layout={layout} isLastItem={props.isLastItem} />
      </View>
    </NativeTouchable>
  );
}

const { ITEM_NUMBER_DIAMETER, ITEM_PADDING } = layout;
/**
 * The top line stands at 24 + 26 / 2 = 37, the middle of the number, and is as high as the padding
 * above it.
 */
const styles = styleSheet.create({
  row: { flexDirection: 'row', padding: ITEM_PADDING },
  selected: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  topLine: { height: ITEM_PADDING, left: ITEM_PADDING + ITEM_NUMBER_DIAMETER / 2, top: 0 },
});

/*
 * Draws one page of a section as a pressable card on the chapter's cover, with its number, its
 * titles and, where there is room, an illustration. The page's type picks the card's colours and
 * picture, while the section's colour goes to the number, the titles and the line. Unless the page
 * is the last, ItemTitles carries the line on past the card's lower edge, and the next card takes
 * it up with a short piece above its number.
 */
import { useContext } from 'react';
import { Image, Text, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { getPracticeSubtitle } from '@/model/chapters/chapterOutlineUtils';
import type { SectionItem } from '@/model/chapters/divisionOutline';
import { getSpecialPageInfoFor } from '@/model/chapters/specialPages';
import { ChapterOutlineContext } from './ChapterOutlineContext';
import { CoverItemFinalSegmentConstants as layout } from './chapterOutlineConstants';
import { ItemNumber } from './ItemNumber';
import { ItemSideLine } from './ItemSideLine';
import { ItemTitles } from './ItemTitles';
import type { OutlineItemProps } from './SideBarItem';

/** A page in the list on its chapter's cover. */
export function CoverItem({ item, color, isLastItem, showTopLinePortion, onPress }: OutlineItemProps) {
  // The hook for large letters stands before the || below, so it runs on each render. With isBig
  // first, a big screen would skip it and break React's rule that hooks run in a fixed order.
  const isBig = useIsBigScreen();
  const { backgroundColor, borderColor, getImageSource } = getSpecialPageInfoFor(item.type);
  // On a phone, texts in large letters need the illustration's room: else words would break in the middle.
  const hasRoom = !useHasLargeLetters() || isBig;
  const illustration = hasRoom && getImageSource({ isAboveBreakpoint: isBig });
  return (
    <NativeTouchable onPress={onPress} accessibilityRole="button">
      <View style={[styles.card, { backgroundColor, borderColor }]}>
        {showTopLinePortion && <ItemSideLine color={color} style={styles.topLine} />}
        <ItemNumber number={item.index + 1} color={color} layout={layout} />
        <ItemTitles
          item={item}
          color={color}
          layout={layout}
          isLastItem={isLastItem}
          isCover
          subtitle={<PracticeSubtitle item={item} color={color} />}
        />
        {illustration && (
          <Image source={illustration} resizeMode="contain" style={[styles.illustration, isBig && styles.inset]} />
        )}
      </View>
    </NativeTouchable>
  );
}

function PracticeSubtitle({ item: { type, amountOfExercises = 0 }, color }: { item: SectionItem; color: string }) {
  const { user } = useContext(ChapterOutlineContext);
  // A missing count becomes 0 above, so it shows nothing, as do a page of another type and a cover
  // without a user.
  if (type !== 'practice' || !user || !amountOfExercises) return null;
  return <Text style={[styles.subtitle, { color }]}>{getPracticeSubtitle(amountOfExercises, user.isStudent())}</Text>;
}

const { ITEM_NUMBER_BORDER_WIDTH, ITEM_NUMBER_DIAMETER, ITEM_PADDING } = layout;
/**
 * The top line sits at 24 + 33 / 2 = 40.5, the middle of the number, and its height of 24 fills
 * the padding above the circle. The illustration's vertical margins are 8 - 24 = -16, so its 120
 * points add just 88 to the height of the row.
 */
const styles = styleSheet.create({
  card: {
    borderRadius: 5,
    borderWidth: ITEM_NUMBER_BORDER_WIDTH,
    flexDirection: 'row',
    padding: ITEM_PADDING,
  },
  topLine: { height: ITEM_PADDING, left: ITEM_PADDING + ITEM_NUMBER_DIAMETER / 2, top: 0 },
  // The illustration comes nearer to the card's edges than the texts.
  illustration: { alignSelf: 'center', height: 120, marginVertical: 8 - ITEM_PADDING, width: 72 },
  inset: { marginRight: 8, width: 160 },
  subtitle: { fontFamily: 'Lato-Bold', fontSize: 14, marginTop: 16 },
});

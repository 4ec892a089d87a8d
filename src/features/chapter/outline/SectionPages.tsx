/*
 * Lists the pages of one section, as cards on the cover or as rows in the side bar, as
 * ChapterOutlineContext says. Both kinds of row get the same props, and a press reports the page's
 * index in the chapter to the caller.
 */
import { type Ref, useContext } from 'react';
import { type StyleProp, View, type ViewInstance, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { SectionItem } from '@/model/chapters/divisionOutline';
import { ChapterOutlineContext } from './ChapterOutlineContext';
import { CoverItem } from './CoverItem';
import { SideBarItem } from './SideBarItem';

interface SectionPageItemsProps {
  items?: readonly SectionItem[];
  /** Called with the index of the page in its chapter. */
  onItemPress(index: number): void;
  color?: string;
  /** The page that is being read. */
  selectedItemIndex?: number;
  /** Gives the ref for the page with this index, so that the caller can scroll to the page. */
  handleRef?(index: number): Ref<ViewInstance>;
  style?: StyleProp<ViewStyle>;
}

/** The pages of one section. */
export function SectionPageItems({
  items = [],
  onItemPress,
  color = colors.NEUTRAL_XXDARK,
  selectedItemIndex,
  handleRef,
  style,
}: SectionPageItemsProps) {
  const { isCover } = useContext(ChapterOutlineContext);
  // Without pages even the list's top margin is left out.
  if (!items.length) return null;
  return (
    <View style={[styles.list, style]}>
      {items.map((item, position) => {
        // `position` counts within the section and decides where the line starts and ends.
        // `item.index` counts within the chapter and serves for the key, the ref, the press and
        // the selection. In a section that starts at the chapter's fourth page, the first row has
        // position 0 and index 3.
        const row = {
          item,
          color,
          isLastItem: position === items.length - 1,
          showTopLinePortion: position > 0,
          onPress: () => onItemPress(item.index),
        };
        // The gap of 8 between cards and the card's border of 1 make up the 9 that ItemTitles adds
        // to its line on the cover. Change them together, else the line breaks.
        return (
          <View key={item.index} ref={handleRef?.(item.index)} style={isCover && position > 0 && styles.next}>
            {isCover ? (
              <CoverItem {...row} />
            ) : (
              <SideBarItem {...row} isItemSelected={item.index === selectedItemIndex} />
            )}
          </View>
        );
      })}
    </View>
  );
}

interface SectionPagesProps extends Pick<SectionPageItemsProps, 'onItemPress' | 'color' | 'style'> {
  pages?: readonly SectionItem[];
}

/**
 * `style` goes to the outer row and not to the list as well. No selected page can be passed, so in
 * the side bar no row is marked.
 */
export const SectionPages = ({ pages, style, ...props }: SectionPagesProps) => (
  <View style={[styles.row, style]}>
    <SectionPageItems items={pages} {...props} />
  </View>
);

const styles = styleSheet.create({
  list: { borderRadius: 5, marginTop: 8, width: '100%' },
  next: { marginTop: 8 },
  row: { flexDirection: 'row', width: '100%' },
});

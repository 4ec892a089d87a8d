/*
 * Draws the highlights of a chapter as a column of cards, or a picture with a hint when there are
 * none. It neither sorts nor loads: the groups arrive in their final order, each with the handlers
 * for its card. Both cases use the same scroll view and hand on the same scrollableViewProps, so
 * an empty list works with the header too.
 */
import { Image, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import emptyPicture from '@/img/icEmptyViewTab.png';
import { type ScrollableViewProps, ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import { HighlightPreviewCard, type HighlightPreviewCardProps } from './HighlightPreviewCard';

/** One paragraph with its highlights. `cardIndex` is null where the chapter no longer has the text. */
export interface HighlightPreviewItem extends Omit<HighlightPreviewCardProps, 'cardNumber' | 'primaryColor'> {
  /**
   * Counts from 0, while the card's number counts from 1: 0 becomes page 1. Null stays null, so
   * compare with null and not by truthiness, or the first page would be lost.
   */
  cardIndex: number | null;
}

export interface ChapterHighlightsProps {
  highlightGroups: readonly HighlightPreviewItem[];
  primaryColor: string;
  /** The header above gives these, so that it can move as the list is scrolled. */
  scrollableViewProps?: ScrollableViewProps;
}

export function ChapterHighlights({ highlightGroups, primaryColor, scrollableViewProps }: ChapterHighlightsProps) {
  if (highlightGroups.length === 0) {
    return (
      <ScrollViewWithSVP
        contentContainerStyle={styles.empty}
        scrollableViewProps={scrollableViewProps}
        style={styles.background}
      >
        <Image source={emptyPicture} />
        <Text style={styles.emptyText}>Os trechos que você destacar ou comentar estarão presentes aqui.</Text>
      </ScrollViewWithSVP>
    );
  }
  // cardIndex is taken out, and the rest goes to the card as it is. The key is the position, so
  // when a group vanishes, those below move up into the components before them.
  return (
    <ScrollViewWithSVP
      contentContainerStyle={styles.list}
      scrollableViewProps={scrollableViewProps}
      style={styles.background}
    >
      {highlightGroups.map(({ cardIndex, ...item }, index) => (
        <HighlightPreviewCard
          {...item}
          key={String(index)}
          cardNumber={cardIndex === null ? null : cardIndex + 1}
          primaryColor={primaryColor}
        />
      ))}
    </ScrollViewWithSVP>
  );
}
ChapterHighlights.displayName = 'ChapterHighlights';

/**
 * The list fills a narrow screen, and on a wide one stops at CONTENT_WIDTH and stands in the
 * middle.
 */
const styles = styleSheet.create({
  background: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  list: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 15, width: '100%' },
  empty: { alignItems: 'center', gap: 16, paddingBottom: 24, paddingTop: 101 },
  emptyText: {
    color: colors.NEUTRAL_DARK,
    fontFamily: 'Lato-Bold',
    fontSize: 15,
    maxWidth: 224,
    textAlign: 'center',
  },
});

/*
 * Shows a page as a button: the reduced content on top, and below it a strip with the page number
 * and the marks of readers. The parent supplies the data about all pages in records keyed by card
 * id, and each preview picks out its own entry. The content takes no touches itself, so a press
 * anywhere on it reaches the button, which reports the whole card. `MarksOnPage` chooses between
 * hashtags and a plain count.
 */
import { Text, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { generateCardTitle } from '@/model/chapters/cardNames';
import type { ContentRestrictions } from '@/model/chapters/contentRestrictions';
import { rankHashtags } from '@/model/highlights/rankHashtags';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentCard } from '@/model/models/ContentCard';
import { HashtagsIndicator } from '../highlights/HashtagsIndicator';
import { LectureCardPreview } from './LectureCardPreview';
import { HelpedMeIndicator, HighlightsIndicator } from './previewIndicators';

/**
 * What all previews of a chapter have in common. The records may be missing, or have no entry for
 * a card.
 */
export interface PagePreviewLook {
  primaryColor: string;
  secondaryColor: string;
  shouldRestrictBox: ContentRestrictions['box'];
  shouldRestrictCell: ContentRestrictions['cell'];
  /**
   * Only whether the entry is truthy counts, hence the loose type of the values.
   */
  hasHelpedMeByCardId?: Readonly<Record<string, unknown>>;
  helpedMeCountByCardId?: Readonly<Record<string, number>>;
  highlightsByCardId?: Readonly<Record<string, readonly ChapterHighlight[]>>;
  /**
   * If left out, no highlight counts as the reader's own, and the count is shown instead of
   * hashtags.
   */
  isHighlightMine?(highlight: ChapterHighlight): boolean;
  shouldShowHelpedMe?: boolean;
  shouldShowHighlightIndicator?: boolean;
}

interface PagePreviewProps extends PagePreviewLook {
  card: ContentCard;
  /**
   * Counts from 0. The label adds 1, so index 4 is page 5, while the `testID` keeps the 4.
   */
  index: number;
  /**
   * Of the small page alone. The strip below adds `extraHeight`, and the page's top margin of 8
   * comes on top of both.
   */
  height: number;
  extraHeight: number;
  onPress(card: ContentCard): void;
}

/**
 * Passed as `scale` to the preview, where the page itself uses 1 for normal letters.
 */
const reduction = 0.65;

/** A page in small, with its number, its highlights and how many readers it helped. All of it is one button. */
export function PagePreview({ card, index, height, extraHeight, onPress, ...look }: PagePreviewProps) {
  const { primaryColor, hasHelpedMeByCardId, helpedMeCountByCardId } = look;
  // Serves as visible text and as the start of the accessibility label. The card's title follows
  // there after a full stop, and an empty title is filtered out, so that no stray stop remains.
  const label = `Página ${padDigits(index + 1, 2)}`;
  return (
    <NativeTouchable
      accessibilityLabel={[label, getPlainText(generateCardTitle(card))].filter(Boolean).join('. ')}
      testID={`content-card-${index}`}
      useForeground
      onPress={() => onPress(card)}
    >
      <View>
        <View style={[styles.page, { height }]} pointerEvents="none">
          <LectureCardPreview
            card={card}
            scale={reduction}
            primaryColor={primaryColor}
            secondaryColor={look.secondaryColor}
            shouldRestrictBox={look.shouldRestrictBox}
            shouldRestrictCell={look.shouldRestrictCell}
          />
        </View>
        <View style={[styles.strip, { height: extraHeight }]}>
          <Text style={styles.label}>{label}</Text>
          <View style={styles.indicators}>
            {look.shouldShowHelpedMe && (
              <HelpedMeIndicator
                primaryColor={primaryColor}
                hasHelpedMe={Boolean(hasHelpedMeByCardId?.[card.id])}
                helpedMeCount={helpedMeCountByCardId?.[card.id]}
              />
            )}
            {look.shouldShowHighlightIndicator && <MarksOnPage cardId={card.id} {...look} />}
          </View>
        </View>
      </View>
    </NativeTouchable>
  );
}

/** The reader's own hashtags, else how many highlights there are. */
function MarksOnPage({
  cardId,
  highlightsByCardId,
  isHighlightMine = () => false,
  primaryColor,
}: PagePreviewLook & { cardId: string }) {
  const highlights = highlightsByCardId?.[cardId] ?? [];
  // Ranks the hashtags of the reader's own highlights only. The count in the other case covers all
  // highlights of the page: with three by other readers and none of one's own, it is 3.
  const hashtags = rankHashtags(highlights.filter(isHighlightMine));
  return hashtags.length > 0 ? (
    <HashtagsIndicator
      ellipsize
      hashtags={hashtags}
      primaryColor={primaryColor}
      extraContainerStyle={styles.hashtags}
    />
  ) : (
    <HighlightsIndicator primaryColor={primaryColor} highlightCount={highlights.length} />
  );
}

/**
 * `page` has a fixed height from the props and cuts off what doesn't fit, so a long preview can't
 * run into the strip.
 */
const styles = styleSheet.create({
  page: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    margin: 8,
    marginBottom: 0,
    overflow: 'hidden',
    android: { marginBottom: 2 },
  },
  strip: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderTopColor: colors.NEUTRAL_XLIGHT,
    borderTopWidth: 1,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  label: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  indicators: { alignItems: 'flex-end', flex: 1 },
  hashtags: { justifyContent: 'flex-end', marginTop: 5 },
});

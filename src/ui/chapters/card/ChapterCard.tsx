import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { ChapterDescription } from '@/model/records/chapter';
import type { SubjectData } from '@/model/records/syllabus';
import type { PlannedChapterData } from '@/model/syllabi/planningRows';
import { type ChapterCardActions, ChapterFooter, type FooterVariant } from './ChapterCardFooter';
import { ChapterRating, type OnChapterRatingPress } from './ChapterCardRating';
import { ChapterHeader, type ChapterHeaderProps, ChapterTitle } from './ChapterCardTexts';
import { ChapterCardThumbnail } from './ChapterCardThumbnail';

/** A chapter's description, joined with its subject for the lists of a syllabus. */
export type PlannedDescription = ChapterDescription & { subject: SubjectData };
export type ChapterRow = PlannedChapterData<PlannedDescription>;

interface ChapterCardProps extends ChapterCardActions, FooterVariant, ChapterHeaderProps {
  chapterData: ChapterRow;
  /** The least height of the texts: larger letters take more. */
  cardContentHeight?: number;
  /** The picture stands over the texts, not beside them. */
  cardContentIsVertical?: boolean;
  showThumbnail?: boolean;
  chapterExtraInformation?: ReactNode;
  showChapterRating?: boolean;
  onChapterRatingPress?: OnChapterRatingPress;
  showFooter?: boolean;
  /** A press anywhere opens the chapter. */
  fullyClickable?: boolean;
}

/** A planned chapter, as the lists of a syllabus show it. */
export function ChapterCard({ fullyClickable = false, ...card }: ChapterCardProps) {
  if (!fullyClickable) return <Content {...card} />;
  return (
    // If the card were a button, screen readers would miss those inside. For them its title opens the chapter.
    <NativeTouchable accessible={false} onPress={() => card.onOpenChapter()}>
      <View>
        <Content {...card} isTitleButton />
      </View>
    </NativeTouchable>
  );
}

function Content({
  chapterData,
  cardContentHeight,
  cardContentIsVertical = false,
  showThumbnail = false,
  chapterExtraInformation,
  showChapterRating = false,
  onChapterRatingPress,
  showFooter = false,
  isTitleButton = false,
  ...card
}: Omit<ChapterCardProps, 'fullyClickable'> & { isTitleButton?: boolean }) {
  const isBig = useIsBigScreen();
  const isBeside = showThumbnail && !cardContentIsVertical;
  const { chapterDescription, chapterSummary } = chapterData;
  return (
    <View style={[styles.card, !cardContentIsVertical && styles.row]}>
      {showThumbnail && <ChapterCardThumbnail uri={chapterDescription.thumbnail} isWide={cardContentIsVertical} />}
      <View
        style={[
          !cardContentIsVertical && styles.texts,
          { minHeight: cardContentHeight },
          isBig && isBeside && styles.airy,
        ]}
      >
        <ChapterHeader {...card} position={chapterData.chapterPosition} />
        <ChapterTitle
          {...card}
          chapterData={chapterData}
          isVertical={cardContentIsVertical}
          onPress={isTitleButton ? () => card.onOpenChapter() : undefined}
        />
        {chapterExtraInformation}
        {showChapterRating && (
          <ChapterRating
            isRated={chapterSummary?.chapterRated ?? false}
            isVertical={cardContentIsVertical}
            onPress={() => onChapterRatingPress?.(chapterDescription, 'content', 'Listagem de Capítulos')}
          />
        )}
        {showFooter && <ChapterFooter {...card} chapterData={chapterData} />}
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  card: { paddingVertical: 16 },
  row: { flexDirection: 'row' },
  texts: { flex: 1, justifyContent: 'space-between' },
  airy: { paddingVertical: 10 },
});

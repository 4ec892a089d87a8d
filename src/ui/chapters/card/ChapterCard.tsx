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

/** As the lists of a syllabus join it. */
export type PlannedDescription = ChapterDescription & { subject: SubjectData };
export type ChapterRow = PlannedChapterData<PlannedDescription>;

interface ChapterCardProps extends ChapterCardActions, FooterVariant, ChapterHeaderProps {
  chapterData: ChapterRow;
  /** Of the texts. They take more when the reader's letters need it. */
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

/** A planned chapter in the lists that go through a syllabus. */
export function ChapterCard({ fullyClickable = false, ...card }: ChapterCardProps) {
  if (!fullyClickable) return <Content {...card} />;
  return (
    // Silent itself, since it holds buttons: who hears the screen opens the chapter by its title.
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

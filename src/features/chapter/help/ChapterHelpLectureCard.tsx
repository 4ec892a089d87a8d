import { memo } from 'react';
import { styleSheet } from '@/common/styles/styleSheet';
import { ExpandedCard } from '@/kit/cards/ExpandedCard';
import { generateCardTitle } from '@/model/chapters/cardNames';
import { areLettersTooLargeForSideNotes } from '@/model/highlights/sideNotes';
import type { SubjectData } from '@/model/records/syllabus';
import type { ChapterPage } from '@/ui/chapters/ChapterPages';
import { LectureContent } from '@/ui/pages/LectureContent';
import type { createHelpLog } from './createHelpLog';
import { HelpedMeHeader } from './HelpedMeHeader';

interface ChapterHelpLectureCardProps extends ChapterPage {
  fontScale: number;
  subject: Pick<SubjectData, 'color' | 'secondaryColor'>;
  exerciseId: string;
  /** Only set in an activity: elsewhere nobody marks which pages have helped. */
  activityId?: string;
  log: ReturnType<typeof createHelpLog>;
}

export const markStripHeight = 50;

/** One page that may help with an exercise. */
export const ChapterHelpLectureCard = memo(function ChapterHelpLectureCard(props: ChapterHelpLectureCardProps) {
  const { card, isLastCard, subject, activityId, exerciseId, log } = props;
  const { canHighlight, onCreateHighlightRequested, onEditHighlightRequested, onEditHighlightsRequested } = props;
  return (
    <ExpandedCard>
      <LectureContent
        {...{ canHighlight, onCreateHighlightRequested, onEditHighlightRequested, onEditHighlightsRequested }}
        boxes={card.boxes}
        cardTitle={generateCardTitle(card)}
        contentContainerStyle={[isLastCard ? styles.lastPage : styles.anyPage, activityId && styles.belowHeader]}
        fontScale={props.fontScale}
        primaryColor={subject.color}
        secondaryColor={subject.secondaryColor ?? undefined}
        showSideNotes={!areLettersTooLargeForSideNotes(props.fontScale)}
      />
      {activityId && (
        <HelpedMeHeader
          activityId={activityId}
          cardId={card.id}
          exerciseId={exerciseId}
          log={log}
          primaryColor={subject.color}
        />
      )}
    </ExpandedCard>
  );
});

const styles = styleSheet.create({
  anyPage: { paddingBottom: 80 },
  // Room below, so that nobody has to read the last box at the lower edge of the screen.
  lastPage: { paddingBottom: 300 },
  belowHeader: { paddingTop: markStripHeight },
});

import { memo, useContext, useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getReadersChapter } from '@/data/selectors/highlights/readersHighlights';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { generateCardTitle } from '@/model/chapters/cardNames';
import { isLargeEnoughForSideNotes } from '@/model/highlights/sideNotes';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useAppSelector, useIsOnline } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { ChapterLectureHeaderNavigationInfo } from '@/ui/chapters/ChapterLectureHeaderNavigationInfo';
import { ChapterPages } from '@/ui/chapters/ChapterPages';
import { IsEnglishContextProvider } from '@/ui/chapters/IsEnglishContext';
import { usePageInView } from '@/ui/chapters/usePageInView';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';
import { LectureCard, type LectureCardProps } from '@/ui/pages/LectureCard';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { StudyPlanActivityChrome } from './StudyPlanActivityChrome';
import { useIsPageUnanswered } from './useIsPageUnanswered';
import type { useStep } from './useStep';

export interface ReviewedPlace {
  /** The page that the step is about. Absent, or gone from the chapter: the step is about the whole chapter. */
  cardId?: string;
  /** The page opens at its first box of this kind. */
  scrollToBoxType?: string;
}

interface ReviewedChapterProps extends ReviewedPlace, ReturnType<typeof useStep> {
  title: string;
  chapter: Chapter;
  syllabus: Syllabus;
  onClose(): void;
}

/** A memo, as the carousel renders its pages whenever one is turned: so only a page that has changed is drawn again. */
const ReviewedPage = memo(function ReviewedPage({ card, ...page }: LectureCardProps) {
  // Without a title a practice page would have no header.
  return <LectureCard {...page} card={card.title ? card : { ...card, title: generateCardTitle(card) }} />;
});

/** The pages of a chapter, opened at the one that the step is about. */
export function ReviewedChapter(props: ReviewedChapterProps) {
  const { title, chapter, syllabus, cardId, scrollToBoxType, ...step } = props;
  const { id: chapterId, collectionId, cards, subject } = chapter;
  const place = { chapterId, collectionId, syllabusId: syllabus.id };
  const marked = useAppSelector((state) => getReadersChapter(state, place)) ?? chapter;
  const firstIndex = cards.findIndex(({ id }) => id === cardId);
  const [wantedIndex, setPageIndex] = usePageInView(cards, Math.max(0, firstIndex));
  // A refreshed chapter can have fewer pages than before.
  const pageIndex = cards[wantedIndex] ? wantedIndex : 0;
  const [isFirstPlace, setFirstPlace] = useState(true);
  const [showSideNotes, setShowSideNotes] = useState(false);
  const { windowWidth } = useContext(OrientationContext);
  const isOnline = useIsOnline();
  const isUnanswered = useIsPageUnanswered(chapter, cardId);
  const authors = useAppSelector(getAllTeachersAndCoordinatorsResource);
  useWhatReadersWrote(chapter, syllabus.id);
  return (
    <IsEnglishContextProvider subjectId={subject?.id}>
      <SegmentContextProvider fromSchoolYearSegmentId={chapter}>
        <FetchedBeside resources={{ authors }} />
        <StudyPlanActivityChrome {...step} isMarkAsDoneButtonDisabled={isUnanswered || !isOnline} title={title}>
          <View style={styles.bar}>
            <ChapterLectureHeaderNavigationInfo pageNumber={pageIndex + 1} totalPages={cards.length} />
          </View>
          <ChapterExerciseContext chapter={chapter} syllabus={syllabus}>
            {() => (
              <ChapterPages
                chapter={marked}
                onHighlightCreated={() => setShowSideNotes(true)}
                onSelectedIndexChange={(index) => {
                  setPageIndex(index);
                  setFirstPlace(false);
                }}
                renderPage={(page) => (
                  <ReviewedPage
                    {...page}
                    initiallyScrolledToElement={
                      isFirstPlace && page.card.id === cardId
                        ? page.card.boxes.find(({ type }) => type === scrollToBoxType)
                        : null
                    }
                    showSideNotes={showSideNotes && isLargeEnoughForSideNotes(windowWidth)}
                    subject={subject ?? defaultSubjectColors}
                  />
                )}
                selectedIndex={pageIndex}
                syllabus={syllabus}
              />
            )}
          </ChapterExerciseContext>
        </StudyPlanActivityChrome>
      </SegmentContextProvider>
    </IsEnglishContextProvider>
  );
}

const styles = styleSheet.create({ bar: { alignItems: 'center', paddingVertical: 8 } });

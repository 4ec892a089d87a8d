import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { ReviewedChapter, type ReviewedPlace } from './ReviewedChapter';
import { type StepProps, useStep } from './useStep';

/** The screen of a step that sends the student back to a chapter. */
export function StudyPlanRecommendedChapterReviewScene(props: StepProps & ReviewedPlace) {
  const { chapterId, syllabusId, navigator, activityTitle, cardId, scrollToBoxType } = props;
  const step = useStep(props);
  return (
    <ChapterOfSyllabus chapterId={chapterId} navigator={navigator} syllabusId={syllabusId}>
      {(chapter, syllabus) => (
        <ReviewedChapter
          {...step}
          cardId={cardId}
          chapter={chapter}
          onClose={() => navigator.dismiss()}
          scrollToBoxType={scrollToBoxType}
          syllabus={syllabus}
          title={activityTitle}
        />
      )}
    </ChapterOfSyllabus>
  );
}

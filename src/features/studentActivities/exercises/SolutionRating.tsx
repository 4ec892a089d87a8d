import { upsertRating } from '@/actions/ratings';
import { HOMEWORK_EVENTS } from '@/common/reports/analyticsEvents';
import { trackEvent } from '@/common/reports/trackEvent';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { getRatingsResource } from '@/data/selectors/ratings';
import { ratingService } from '@/model/ratings/ratingService';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { ResourceDependency } from '@/ui/gates/ResourceDependency';
import { BinaryRating } from '@/ui/ratings/BinaryRating';

interface SolutionRatingProps {
  activity: Activity;
  syllabus: Pick<JoinedSyllabus, 'collectionId' | 'title'>;
  /** Without it nothing can be rated. */
  chapterId?: string | null;
  exerciseId: string;
  questionId: string;
  scale: number;
}

const nothing = () => null;

/** Asks whether a solution helped, once it is known what the student has said before. */
export function SolutionRating({ activity, syllabus, chapterId, exerciseId, questionId, scale }: SolutionRatingProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const ratings = useAppSelector(getRatingsResource);
  const isOnline = useAppSelector(({ connectionStatus }) => connectionStatus.isOnline);
  if (!chapterId) return null;
  const { syllabusId } = activity;
  const place = { type: 'solutionRating', syllabusId, chapterId, exerciseId, questionId } as const;

  const rate = (rating: boolean) => {
    const chapter = getActivityChapterDescriptions(getState(), syllabus, activity).find(({ id }) => id === chapterId);
    trackEvent({
      nameConfig: { Mixpanel: HOMEWORK_EVENTS.ExerciseSolutionRated },
      getProps: () => ({
        mixpanelEventProperties: {
          rating,
          exerciseId,
          questionId,
          chapterId,
          context: activity.type,
          chapterTitle: chapter?.title,
          versionId: chapter?.versionId,
          subjectId: chapter?.subject?.id,
          subjectName: chapter?.subject?.name,
          syllabusId,
          syllabusTitle: syllabus.title,
        },
      }),
    });
    void dispatch(upsertRating({ ...place, rating }));
  };
  return (
    <ResourceDependency
      resources={{ ratings }}
      renderLoading={nothing}
      renderPermanentError={nothing}
      renderTransientError={nothing}
    >
      {(data) => (
        <BinaryRating
          disabled={!isOnline}
          onRate={rate}
          rating={data.ratings.solutionRating?.[ratingService.buildKey(place)]?.rating}
          scale={scale}
          title="Esta resolução ajudou você?"
        />
      )}
    </ResourceDependency>
  );
}

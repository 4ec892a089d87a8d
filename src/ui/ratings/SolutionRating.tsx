import { upsertRating } from '@/actions/ratings';
import { HOMEWORK_EVENTS } from '@/common/reports/analyticsEvents';
import { track } from '@/common/reports/track';
import { getRatingsResource } from '@/data/selectors/ratings';
import { ratingService } from '@/model/ratings/ratingService';
import type { ChapterDescription } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { useAppDispatch, useAppSelector, useIsOnline } from '@/store/hooks';
import { ResourceDependency } from '../gates/ResourceDependency';
import { BinaryRating } from './BinaryRating';

interface SolutionRatingProps {
  syllabus: Pick<Syllabus, 'id' | 'title'>;
  chapterId: string;
  exerciseId: string;
  questionId: string;
  scale: number;
  /** Where the solution is read, for the events. */
  context: string;
  /** For the events too. */
  chapter?: Pick<ChapterDescription, 'title' | 'versionId'> & { subject?: { id: string; name: string } | null };
}

const nothing = () => null;

/** Asks whether a solution helped, once it is known what the student has said before. */
export function SolutionRating({ syllabus, chapter, context, scale, ...ids }: SolutionRatingProps) {
  const dispatch = useAppDispatch();
  const ratings = useAppSelector(getRatingsResource);
  const isOnline = useIsOnline();
  const { chapterId, exerciseId, questionId } = ids;
  const place = { type: 'solutionRating', syllabusId: syllabus.id, chapterId, exerciseId, questionId } as const;

  const rate = (rating: boolean) => {
    track(HOMEWORK_EVENTS.ExerciseSolutionRated, {
      rating,
      exerciseId,
      questionId,
      chapterId,
      context,
      chapterTitle: chapter?.title,
      versionId: chapter?.versionId,
      subjectId: chapter?.subject?.id,
      subjectName: chapter?.subject?.name,
      syllabusId: syllabus.id,
      syllabusTitle: syllabus.title,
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

import { track } from '@/common/reports/track';
import { HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import type { ChapterDescription } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { OwnRating } from './OwnRating';

interface SolutionRatingProps {
  syllabus: Pick<Syllabus, 'id' | 'title'>;
  chapterId: string;
  exerciseId: string;
  questionId: string;
  scale: number;
  /** Where the solution is read, for the event that reports the rating. */
  context: string;
  /** For the same event. */
  chapter?: Pick<ChapterDescription, 'title' | 'versionId'> & { subject?: { id: string; name: string } | null };
}

/** Asks whether a solution helped. */
export function SolutionRating({ syllabus, chapter, context, scale, ...ids }: SolutionRatingProps) {
  const place = { syllabusId: syllabus.id, ...ids };
  const report = (rating: boolean) =>
    track(HOMEWORK_EVENTS.ExerciseSolutionRated, {
      ...place,
      rating,
      context,
      chapterTitle: chapter?.title,
      versionId: chapter?.versionId,
      subjectId: chapter?.subject?.id,
      subjectName: chapter?.subject?.name,
      syllabusTitle: syllabus.title,
    });
  return (
    <OwnRating
      onRated={report}
      scale={scale}
      subject={{ type: 'solutionRating', ...place }}
      title="Esta resolução ajudou você?"
    />
  );
}

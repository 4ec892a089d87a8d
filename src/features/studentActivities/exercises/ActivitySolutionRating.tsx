import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import { SolutionRating } from '@/ui/ratings/SolutionRating';

interface ActivitySolutionRatingProps {
  activity: Activity;
  syllabus: Pick<JoinedSyllabus, 'id' | 'collectionId' | 'title'>;
  /** Without a chapter nothing can be rated. */
  chapterId?: string | null;
  exerciseId: string;
  questionId: string;
  scale: number;
}

/** Asks whether a solution helped, for an exercise in an activity. */
export function ActivitySolutionRating({ activity, chapterId, ...rated }: ActivitySolutionRatingProps) {
  const chapter = useAppSelector((state) =>
    getActivityChapterDescriptions(state, rated.syllabus, activity).find(({ id }) => id === chapterId),
  );
  return chapterId && <SolutionRating {...rated} chapter={chapter} chapterId={chapterId} context={activity.type} />;
}

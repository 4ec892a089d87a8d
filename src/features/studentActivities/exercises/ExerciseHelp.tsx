import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import { ChapterHelpButtonContainer } from '@/ui/chapters/help/ChapterHelpButtonContainer';
import type { LogActivityEvent } from '../useActivityLog';

interface ExerciseHelpProps {
  activity: Activity;
  syllabus: Pick<Syllabus, 'id' | 'collectionId'>;
  exercise?: ExerciseV2;
  log: LogActivityEvent;
}

/** Leads to the exercise's chapter, if the activity has that chapter. */
export function ExerciseHelp({ activity, syllabus, exercise, log }: ExerciseHelpProps) {
  const chapter = useAppSelector((state) =>
    getActivityChapterDescriptions(state, syllabus, activity).find(({ id }) => id === exercise?.chapterId),
  );
  if (!exercise || !chapter) return null;
  return (
    <ChapterHelpButtonContainer
      activityId={activity.id}
      chapterId={chapter.id}
      collectionId={syllabus.collectionId}
      exerciseId={exercise.exerciseId}
      onChapterHelpButtonPress={() =>
        log({
          Mixpanel: HOMEWORK_EVENTS.StudentPressedChapterHelpButton,
          Intercom: 'Pressed ChapterHelpButton in homework',
        })
      }
      syllabusId={syllabus.id}
    />
  );
}

import type { NumberedChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import type { ActivityCoverFamily, Teacher } from './ActivityCoverFamily';

interface CoverSectionsProps {
  activity: Activity;
  Cover: ActivityCoverFamily;
  numberedChapters: NumberedChapter[];
  teacher: Teacher;
}

/** What a student should know before they begin, for each type of activity. */
export function CoverSections({ activity, Cover, numberedChapters, teacher }: CoverSectionsProps) {
  const studentName = useAppSelector(({ user }) => user.name);
  const deadline = <Cover.DeadlineSection {...activity} />;
  if (activity.type === 'assignment') {
    return (
      <>
        <Cover.RichTextInstructions content={activity.instructions} teacher={teacher} />
        {deadline}
        <Cover.AnswerKindSection answerKind={activity.answerKind} />
      </>
    );
  }
  return (
    <>
      <Cover.SimpleTextInstructions content={activity.instructions} teacher={teacher} />
      {activity.type === 'homework' && <Cover.ChapterSection numberedChapters={numberedChapters} />}
      {deadline}
      <Cover.QuestionsSection
        hasPhotoQuestion={Object.values(activity.answerKindByExerciseId).includes('photo')}
        numberOfExercises={activity.exerciseIds.length}
        studentName={studentName}
      />
    </>
  );
}

/*
 * Builds the problem report for one question of an activity. The chapter is looked up in the store
 * from the exercise's own chapterId, and its title, the activity's title and the question number
 * make the Portuguese sentence that serves as both message and prompt. That sentence goes to
 * useProblemReport with the place, the events and the facts, and what the hook returns is handed
 * on unchanged.
 */
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getDefaultTitleFromChapter } from '@/model/activities/labels';
import { CONTENT_REPORT_PROBLEM_EVENTS } from '@/model/chapters/chapterEvents';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { useProblemReport } from '@/ui/chapters/report/useProblemReport';
import type { ReportedActivity } from '../TeacherReportGate';

interface QuestionOfActivity extends ReportedActivity {
  exercise: ExerciseV2;
  /** From 1. */
  number: number;
}

const { ExerciseReportStart: start, ExerciseReportSubmit: submit } = CONTENT_REPORT_PROBLEM_EVENTS;

/** Reports mistakes in an exercise under its own chapter: an activity may have exercises of several. */
export function useQuestionProblem({ activity, syllabus, exercise, number }: QuestionOfActivity) {
  const { exerciseId, chapterId } = exercise;
  // Without a chapterId there is no lookup and chapter stays undefined, hence the optional access
  // to its subject below.
  const chapter = useAppSelector((state) =>
    chapterId
      ? getChapterDescriptionFromCollection(state, { chapterId, collectionId: syllabus.collectionId })
      : undefined,
  );
  // The || also replaces an empty title, which ?? would keep.
  const title = activity.title || getDefaultTitleFromChapter({ chapter });
  const prompt = `Sugira uma melhoria ou uma correção na questão ${number} da atividade "${title}" do capítulo "${chapter?.title}": `;
  return useProblemReport({
    chapter,
    subject: chapter?.subject,
    syllabus,
    place: { exerciseId, exerciseType: 'Relatório de atividades' },
    events: { start, submit },
    facts: { accessedFrom: 'Activity Report Page', exerciseId, activityId: activity.id },
    message: prompt,
    prompt,
    followsLine: true,
  });
}

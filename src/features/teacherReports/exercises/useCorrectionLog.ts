import { pick, sumBy } from 'es-toolkit';
import { useEffect, useEffectEvent } from 'react';
import { type Events, eventBus } from '@/common/eventBus';
import type { EventFacts } from '@/common/reports/EventLogger';
import { track } from '@/common/reports/track';
import { startTracking, trackEvent } from '@/common/reports/trackEvent';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { countActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getTagsResource } from '@/data/selectors/tags';
import { isFeedbackCustomGrade } from '@/model/activities/grades';
import { isExam } from '@/model/activities/kinds';
import { getSchoolYearName, getStudentGroupName } from '@/model/activities/labels';
import { countFeedbackableQuestions } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { getSyllabusSubjectNamesForLogging } from '@/model/syllabi/presentation';
import { useGetState } from '@/store/hooks';
import type { ReportedActivity } from '../TeacherReportGate';

interface Corrected extends ReportedActivity {
  exercises: ExerciseV2[];
  exerciseId?: string;
}

const viewed = {
  Mixpanel: 'Homework - Teacher viewed exercise report',
  Intercom: 'Viewed homework exercise report',
};

/**
 * Sends analytics events: how long each exercise was in view, and what was corrected. The returned function sends the
 * event for corrections that are saved or handed back.
 */
export function useCorrectionLog({ activity, syllabus, exercises, exerciseId }: Corrected) {
  const getState = useGetState();
  const { startDate, endDate } = activity;
  const countSubmissions = () => Object.keys(getState().answers[activity.id] ?? {}).length;

  /** Facts for analytics, without the titles that teachers have typed. */
  function describe() {
    const state = getState();
    const tags = getTagsResource(state).data ?? {};
    const chapters = getActivityChapterDescriptions(state, syllabus, activity);
    const facts = {
      'Activity ID': activity.id,
      'Activity Type': activity.type,
      'Chapter Title': chapters[0]?.title,
      'Chapter Titles': chapters.map(({ title }) => title),
      'Forma de avaliação': isExam(activity) ? 'Nota' : activity.isGraded ? 'Desempenho' : 'Participação',
      'Homework ID': activity.id,
      Subject: chapters[0]?.subject.name,
      Subjects: getSyllabusSubjectNamesForLogging(syllabus),
      Year: getSchoolYearName(activity, tags),
    };
    return { facts, className: getStudentGroupName(activity, tags) };
  }

  const logViewed = useEffectEvent((id?: string) =>
    trackEvent({
      nameConfig: viewed,
      getProps() {
        const { facts, className } = describe();
        const shared = { 'Number of Submissions': countSubmissions(), Syllabus: syllabus.title };
        return {
          mixpanelEventProperties: {
            ...facts,
            ...shared,
            'End Date': endDate?.toISOString(),
            'Exercise ID': id,
            'Homework School Class': className,
            'Intended Situation': activity.intendedSituation,
            'Number of exercises': activity.exerciseIds.length,
            'Start Date': startDate?.toISOString(),
          },
          intercomEventProperties: {
            ...pick(facts, ['Chapter Title', 'Chapter Titles']),
            ...shared,
            End_date: endDate && Math.floor(endDate.getTime() / 1000),
            'Year and School Class': [facts.Year, className].join(''),
          },
        };
      },
    }),
  );
  useEffect(() => {
    startTracking({ nameConfig: { Mixpanel: viewed.Mixpanel } });
    return () => logViewed(exerciseId);
  }, [exerciseId]);

  const logFeedback = (name: string, getFacts: () => EventFacts) =>
    track(name, () => {
      const { facts, className } = describe();
      return { ...facts, 'Student Group': className, 'Syllabus Title': syllabus.title, ...getFacts() };
    });

  const logCorrection = useEffectEvent((name: string, given: Events['gradeSelected.answerFeedback']) =>
    logFeedback(name, () => ({
      'Accessed From': 'Homework Report',
      'Custom Grade': !!given.grade && isFeedbackCustomGrade(given.grade),
      'Exercise Id': given.exerciseId,
      Grade: given.grade,
      'Question Id': given.questionId,
      'Student Id': given.studentId,
    })),
  );
  useEffect(
    () =>
      eventBus.subscribeAll({
        'gradeSelected.answerFeedback': (given) =>
          logCorrection(given.grade ? 'FeedbackGrade Selected' : 'FeedbackGrade Deleted', given),
        'commentSaved.answerFeedback': (given) => logCorrection('FeedbackComment Saved', given),
      }),
    [],
  );

  return function logSubmitted(count: number, isPublished: boolean) {
    const verb = isPublished ? 'Published' : 'Saved';
    logFeedback(`Feedback ${verb}`, () => ({
      'End Date': endDate?.toISOString(),
      'Number of Evaluable Questions': sumBy(exercises, countFeedbackableQuestions) * countSubmissions(),
      'Number of Evaluated Questions': countActivityFeedbacks(getState(), activity.id),
      'Number of Exercises': exercises.length,
      'Number of Questions': sumBy(exercises, ({ questions }) => questions.length),
      'Number of Submissions': countSubmissions(),
      [`Number of ${verb} Feedback`]: count,
    }));
  };
}

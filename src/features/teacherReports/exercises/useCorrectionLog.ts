import { sumBy } from 'es-toolkit';
import { useEffect, useEffectEvent } from 'react';
import { type Events, eventBus } from '@/common/eventBus';
import type { NameConfig } from '@/common/reports/track';
import { startTracking, trackEvent } from '@/common/reports/trackEvent';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { countActivityFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getTagsResource } from '@/data/selectors/tags';
import { isFeedbackCustomGrade } from '@/model/activities/grades';
import { isExam } from '@/model/activities/kinds';
import { getSchoolYearName, getStudentGroupName } from '@/model/activities/labels';
import { getCommonActivityEventProperties } from '@/model/activities/teacherEventProperties';
import { countFeedbackableQuestions } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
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

/** Tells how long each exercise is looked at, and what is corrected. The result tells of what is sent. */
export function useCorrectionLog({ activity, syllabus, exercises, exerciseId }: Corrected) {
  const getState = useGetState();
  const countSubmissions = () => Object.keys(getState().answers[activity.id] ?? {}).length;

  const log = (nameConfig: NameConfig, properties: object) =>
    trackEvent({
      nameConfig,
      getProps() {
        const state = getState();
        const tags = getTagsResource(state).data ?? {};
        return getCommonActivityEventProperties({
          accessedFrom: 'Homework Report',
          activity,
          chapterDescriptions: getActivityChapterDescriptions(state, syllabus, activity),
          subjects: syllabus.subjects,
          syllabus,
          tags,
          extraProperties: {
            'Forma de avaliação': isExam(activity) ? 'Nota' : activity.isGraded ? 'Desempenho' : 'Participação',
            'Number of Submissions': countSubmissions(),
            'Student Group': getStudentGroupName(activity, tags),
            Year: getSchoolYearName(activity, tags),
            ...properties,
          },
        });
      },
    });

  const logViewed = useEffectEvent((id?: string) => log(viewed, { 'Exercise ID': id }));
  useEffect(() => {
    startTracking({ nameConfig: { Mixpanel: viewed.Mixpanel } });
    return () => logViewed(exerciseId);
  }, [exerciseId]);

  const logCorrection = useEffectEvent((Mixpanel: string, given: Events['gradeSelected.answerFeedback']) =>
    log(
      { Mixpanel },
      {
        'Student Id': given.studentId,
        'Exercise Id': given.exerciseId,
        'Question Id': given.questionId,
        Grade: given.grade,
        'Custom Grade': !!given.grade && isFeedbackCustomGrade(given.grade),
      },
    ),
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
    log(
      { Mixpanel: `Feedback ${verb}` },
      {
        [`Number of ${verb} Feedback`]: count,
        'Number of Questions': sumBy(exercises, ({ questions }) => questions.length),
        'Number of Evaluable Questions': sumBy(exercises, countFeedbackableQuestions) * countSubmissions(),
        'Number of Evaluated Questions': countActivityFeedbacks(getState(), activity.id),
      },
    );
  };
}

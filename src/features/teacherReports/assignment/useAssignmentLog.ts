import { useEffect, useEffectEvent } from 'react';
import { type Events, eventBus } from '@/common/eventBus';
import { trackEvent } from '@/common/reports/trackEvent';
import { getTagsResource } from '@/data/selectors/tags';
import { ASSIGNMENTS_EVENTS } from '@/model/activities/activityEvents';
import { isFeedbackCustomGrade } from '@/model/activities/grades';
import { getCommonActivityEventProperties } from '@/model/activities/teacherEventProperties';
import { useGetState } from '@/store/hooks';
import type { ReportedActivity } from '../TeacherReportGate';

/**
 * Sends analytics events as an assignment is opened, and as it is corrected. The returned function sends the event for
 * corrections that are saved or handed back.
 */
export function useAssignmentLog({ activity, syllabus }: ReportedActivity) {
  const getState = useGetState();
  const log = (Mixpanel: string, extraProperties = {}) =>
    trackEvent({
      nameConfig: { Mixpanel },
      getProps: () =>
        getCommonActivityEventProperties({
          accessedFrom: 'Assignment Report',
          activity,
          syllabus,
          subjects: syllabus.subjects,
          tags: getTagsResource(getState()).data ?? {},
          extraProperties,
        }),
    });

  const logGrade = ({ grade }: Events['gradeSelected.answerFeedback']) =>
    log(grade ? ASSIGNMENTS_EVENTS.FeedbackGradeSelected : ASSIGNMENTS_EVENTS.FeedbackGradeDeleted, {
      Grade: grade,
      'Custom Grade': !!grade && isFeedbackCustomGrade(grade),
    });
  const logLatest = useEffectEvent(log);
  const logLatestGrade = useEffectEvent(logGrade);
  useEffect(() => {
    logLatest(ASSIGNMENTS_EVENTS.TeacherReportViewed);
    return eventBus.subscribeAll({
      'gradeSelected.answerFeedback': (given) => logLatestGrade(given),
      'commentSaved.answerFeedback': ({ grade }) =>
        logLatest(ASSIGNMENTS_EVENTS.FeedbackCommentSaved, { Grade: grade }),
    });
  }, []);

  return (isPublished: boolean) =>
    log(isPublished ? ASSIGNMENTS_EVENTS.FeedbackPublished : ASSIGNMENTS_EVENTS.FeedbackSaved);
}

import { uniq } from 'es-toolkit';
import { useEffect, useEffectEvent, useRef } from 'react';
import type { NameConfig } from '@/common/reports/track';
import { startTracking, trackEvent } from '@/common/reports/trackEvent';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { getTagsResource } from '@/data/selectors/tags';
import { HOMEWORK_REPORT_EVENTS } from '@/model/activities/activityEvents';
import { getSchoolYearName, getStudentGroupName } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import { useAppSelector, useGetState } from '@/store/hooks';
import type { ReportedActivity } from '../TeacherReportGate';

const { Mixpanel, Intercom } = HOMEWORK_REPORT_EVENTS.Viewed;

/** Sends analytics events: that a report is read, and for how long. The returned function sends its other events. */
export function useReportLog({ activity, syllabus }: ReportedActivity, accessedFrom = '') {
  const getState = useGetState();
  const chapters = useAppSelector((state) => getActivityChapterDescriptions(state, syllabus, activity));
  const isKnown = chapters.length === activity.chapterIds.length;

  /** Sends nothing until all chapters are known: the event names them. */
  function log(nameConfig: NameConfig, viewed: Activity = activity) {
    if (!isKnown) return;
    const state = getState();
    const tags = getTagsResource(state).data ?? {};
    const properties = {
      'Accessed From': accessedFrom,
      'Activity ID': viewed.id,
      'Activity Type': viewed.type,
      'Forma de avaliação': viewed.isGraded ? 'Desempenho' : 'Participação',
      'Chapter Titles': chapters.map(({ title }) => title).join(),
      Syllabus: syllabus.title,
      Subjects: uniq(chapters.map(({ subject }) => subject.name)),
      'Number of exercises': viewed.exerciseIds.length,
      'Number of Submissions': Object.keys(state.answers[viewed.id] ?? {}).length,
      'Intended Situation': viewed.intendedSituation,
      Year: getSchoolYearName(viewed, tags),
      'School Class': getStudentGroupName(viewed, tags),
      'Start Date': viewed.startDate?.toISOString(),
      'End Date': viewed.endDate?.toISOString(),
    };
    trackEvent({
      nameConfig,
      getProps: () => ({ mixpanelEventProperties: properties, intercomEventProperties: properties }),
    });
  }

  const logViewed = useEffectEvent(log);
  useEffect(() => {
    const properties = { 'Activity ID': activity.id, 'Activity Type': activity.type };
    startTracking({ nameConfig: { Mixpanel }, getProps: () => ({ mixpanelEventProperties: properties }) });
    return () => logViewed({ Mixpanel }, activity);
  }, [activity]);

  const isTold = useRef(false);
  useEffect(() => {
    if (!isKnown || isTold.current) return;
    isTold.current = true;
    logViewed({ Intercom });
  }, [isKnown]);
  return log;
}

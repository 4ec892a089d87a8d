import type { NameConfig } from '@/common/reports/track';
import { trackEvent } from '@/common/reports/trackEvent';
import { getActivityChapterDescriptions } from '@/data/selectors/activityChapters';
import { getCommonActivityEventProperties } from '@/model/activities/eventProperties';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { useGetState } from '@/store/hooks';

interface LoggedActivity {
  activity: Activity;
  syllabus: Pick<JoinedSyllabus, 'collectionId' | 'subjects' | 'title'>;
  /** The part of the app that the student came from. */
  referrer?: string;
}

export type LogActivityEvent = (names: NameConfig, extraProperties?: Record<string, unknown>) => void;

/** Returns a function that sends events with the facts of an activity, and none while the activity is not known. */
export function useActivityLog(logged: LoggedActivity | null | undefined): LogActivityEvent {
  const getState = useGetState();
  return (nameConfig, extraProperties) => {
    if (!logged) return;
    const { activity, syllabus, referrer } = logged;
    trackEvent({
      nameConfig,
      getProps: () =>
        getCommonActivityEventProperties({
          accessedFrom: referrer,
          activity,
          activeSessionId: getState().activeSessionId,
          chapterDescriptions: getActivityChapterDescriptions(getState(), syllabus, activity),
          extraProperties,
          subjects: syllabus.subjects,
          syllabusTitle: syllabus.title,
        }),
    });
  };
}

import type { NameConfig } from '@/common/reports/track';
import { trackEvent } from '@/common/reports/trackEvent';
import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import { getTagsResource } from '@/data/selectors/tags';
import { getCommonActivityEventProperties } from '@/model/activities/teacherEventProperties';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { useGetState } from '@/store/hooks';

export type SyllabusOfCards = Syllabus & Partial<Pick<JoinedSyllabus, 'studentGroupsFromStudentGroupIds'>>;

/** Returns a function that sends the analytics events of an activity's card. */
export function useCardLog(syllabus: SyllabusOfCards) {
  const getState = useGetState();
  return (nameConfig: NameConfig, activity: Activity, extraProperties?: Record<string, unknown>) =>
    trackEvent({
      nameConfig,
      getProps() {
        const descriptions = getCollectionChapterDescriptionsByChapterId(getState(), syllabus) ?? {};
        return getCommonActivityEventProperties({
          accessedFrom: 'Card da atividade',
          activity,
          syllabus,
          tags: getTagsResource(getState()).data ?? {},
          chapterDescriptions: activity.chapterIds.flatMap((id) => descriptions[id] ?? []),
          extraProperties,
        });
      },
    });
}

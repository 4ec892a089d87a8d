import { useMemo } from 'react';
import { eventServices } from '@/common/constants';
import { EventLogger, type EventProperties } from '@/common/reports/EventLogger';
import { getTagsResource } from '@/data/selectors/tags';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import { useGetState } from '@/store/hooks';
import type { CoverListName } from './cover/CoverLists';

const { INTERCOM, MIXPANEL } = eventServices;

type Step = 'opened' | 'exported' | 'pinned' | 'unpinned' | 'rating' | CoverListName | ChapterTabKey;

/** The same step under the names that analytics and messaging know it by. */
const events: Record<Step, { analytics?: string; messaging?: string }> = {
  opened: { analytics: 'Chapter - Open Chapter', messaging: 'Opened Chapter' },
  exported: { analytics: 'Chapter - Export Chapter', messaging: 'Exported chapters to Drive' },
  pinned: { analytics: 'Chapter - Pin Chapter' },
  unpinned: { analytics: 'Chapter - UnPin Chapter' },
  skills: { analytics: 'Chapter - Opened BNCC Skills' },
  topics: { analytics: 'Chapter - Opened Topics' },
  rating: { analytics: 'ChapterRating Started' },
  content: {},
  homework: { analytics: 'Homework - Opened homework tab', messaging: 'Opened homework tab' },
  attachments: { analytics: 'Extra Content - Opened extra content tab', messaging: 'Opened extra content tab' },
  highlights: { analytics: 'Highlight - Opened highlight tab', messaging: 'Opened highlight tab' },
};

export function logChapterEvent(step: Step, properties: Exclude<EventProperties, () => unknown>) {
  const { analytics, messaging } = events[step];
  if (analytics) EventLogger.logEvent(analytics, properties, { targets: [MIXPANEL] });
  if (messaging) EventLogger.logEvent(messaging, properties, { targets: [INTERCOM] });
}

/** Tells analytics what is done on the cover of a chapter. */
export function useChapterLog(chapter: Chapter, syllabus: Syllabus, initialTab: string) {
  const getState = useGetState();
  return useMemo(() => {
    const getFacts = () => ({
      Subject: chapter.subject?.name,
      Syllabus: syllabus.title,
      'Chapter Title': chapter.title,
      Year: getSyllabusSchoolYearTag(syllabus, getTagsResource(getState()).data ?? {})?.name,
      'Initial Tab': initialTab,
    });
    return {
      getFacts,
      log: (step: Step, more?: Exclude<EventProperties, () => unknown>) =>
        logChapterEvent(step, { ...getFacts(), ...more }),
    };
  }, [chapter, syllabus, initialTab, getState]);
}

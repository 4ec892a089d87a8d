import { useMemo } from 'react';
import type { EventFacts, EventProperties } from '@/common/reports/EventLogger';
import type { NameConfig } from '@/common/reports/track';
import { track } from '@/common/reports/track';
import { getTagsResource } from '@/data/selectors/tags';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import { useGetState } from '@/store/hooks';
import type { CoverListName } from './cover/CoverLists';

type Step = 'opened' | 'exported' | 'pinned' | 'unpinned' | 'rating' | CoverListName | ChapterTabKey;

const events: Record<Step, NameConfig> = {
  opened: { Mixpanel: 'Chapter - Open Chapter', Intercom: 'Opened Chapter' },
  exported: { Mixpanel: 'Chapter - Export Chapter', Intercom: 'Exported chapters to Drive' },
  pinned: { Mixpanel: 'Chapter - Pin Chapter' },
  unpinned: { Mixpanel: 'Chapter - UnPin Chapter' },
  skills: { Mixpanel: 'Chapter - Opened BNCC Skills' },
  topics: { Mixpanel: 'Chapter - Opened Topics' },
  rating: { Mixpanel: 'ChapterRating Started' },
  content: {},
  homework: { Mixpanel: 'Homework - Opened homework tab', Intercom: 'Opened homework tab' },
  attachments: { Mixpanel: 'Extra Content - Opened extra content tab', Intercom: 'Opened extra content tab' },
  highlights: { Mixpanel: 'Highlight - Opened highlight tab', Intercom: 'Opened highlight tab' },
};

export const logChapterEvent = (step: Step, properties: EventProperties) => track(events[step], properties);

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
      log: (step: Step, more?: EventFacts) => logChapterEvent(step, { ...getFacts(), ...more }),
    };
  }, [chapter, syllabus, initialTab, getState]);
}

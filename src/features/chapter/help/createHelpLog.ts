/*
 * Reports what a student does on a page of help. Each function returned ends in tell, which adds
 * the subject, syllabus and chapter title to the details and picks the event names from a table.
 * The state is asked for through getHelping when an event is sent, so one log can serve while the
 * pages change.
 */
import { throttle } from 'es-toolkit';
import { track } from '@/common/reports/track';
import { CHAPTER_EVENTS } from '@/model/chapters/chapterEvents';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';

export interface Helping {
  chapter: Chapter;
  syllabus: Syllabus;
  /** Of the page in view, from 0. */
  pageIndex: number;
  exerciseId: string;
  activityId?: string;
}

/**
 * The keys are the steps that tell accepts. A step without an Intercom name gives track the
 * Mixpanel name alone.
 */
const events = {
  opened: { Mixpanel: CHAPTER_EVENTS.LectureViewed },
  seen: { Mixpanel: CHAPTER_EVENTS.CardViewed, Intercom: 'Viewed Lecture Card' },
  openedBox: { Mixpanel: 'Lecture Card - Expanded Content' },
  openedImage: { Mixpanel: 'Lecture Card - Expanded Image' },
  marked: { Mixpanel: 'Lecture Card - Helped Me', Intercom: 'Made Helped Me on' },
  openedList: { Mixpanel: 'ChapterHelp - Open HelpedMe List', Intercom: 'Opened HelpedMe List' },
};

/** Sends the analytics events about pages that help with an exercise. */
export function createHelpLog(getHelping: () => Helping) {
  // The details in more are spread last, so they would win over a common field of the same name.
  const tell = (step: keyof typeof events, more: Record<string, string | number | undefined>) => {
    const { chapter, syllabus } = getHelping();
    const told = {
      Subject: chapter.subject?.name,
      Syllabus: syllabus.title,
      'Chapter Title': chapter.title,
      ...more,
    };
    track(events[step], told);
  };
  const origin = { 'Accessed From': 'Enroscou' };
  // Pages count from 0 here and from 1 in the events: index 1 is reported as card 2.
  const getPage = () => ({ 'Card number': getHelping().pageIndex + 1 });
  const getMark = () => {
    const { activityId, exerciseId } = getHelping();
    return { ...getPage(), 'Homework ID': activityId, 'Exercise ID': exerciseId };
  };
  // The throttle of see keeps its timing inside this object, so a caller has to keep one log. A
  // new one at each drawing would start the 3 s afresh.
  return {
    open: () => tell('opened', origin),
    /** At most one event in 3 s, also when somebody leafs through the chapter quickly. */
    see: throttle((pageIndex: number) => tell('seen', { 'Card number': pageIndex + 1, ...origin }), 3000),
    openBox: (boxName: string) => tell('openedBox', { ...getPage(), 'Box name': boxName }),
    openImage: () => tell('openedImage', getPage()),
    mark: () => tell('marked', getMark()),
    openList: (count: number) => tell('openedList', { ...getMark(), 'HelpedMes Count': count }),
  };
}

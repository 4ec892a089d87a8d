import { pick, throttle } from 'es-toolkit';
import { type EventFacts, EventLogger, eventServices } from '@/common/reports/EventLogger';
import { CHAPTER_EVENTS } from '@/model/chapters/chapterEvents';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getChapterFacts } from '../getChapterFacts';

export interface Reading {
  chapter: Chapter;
  syllabus?: Syllabus;
  /** Of the page in view, from 0. */
  pageIndex: number;
}

/** The facts that events carry about the place where they happen. The analytics services expect these names. */
const lesson = ['Subject', 'Syllabus', 'Chapter Title'] as const;
const chapter = [...lesson, 'Year'] as const;
const page = [...chapter, 'Card number'] as const;
const places = {
  lesson,
  chapter,
  page,
  pageFrom: [...page, 'Accessed From'],
  view: [...page, 'Card type', 'Accessed From'],
  picture: ['Chapter Title', 'Year name', 'Card number'],
} as const;
type Place = keyof typeof places;

const { INTERCOM, MIXPANEL } = eventServices;
const both = { targets: [MIXPANEL, INTERCOM] };
const analytics = { targets: [MIXPANEL] };

/** Sends the analytics events about the reading of a chapter. */
export function createReadingLog(getReading: () => Reading) {
  /** How the reader came to the page. The first event with "Accessed From" reports it, and clears it. */
  let origin: string | undefined;

  function describe(place: Place) {
    const { chapter, syllabus, pageIndex } = getReading();
    const facts = {
      ...getChapterFacts(chapter, syllabus),
      'Card number': pageIndex + 1,
      'Card type': chapter.cards[pageIndex]?.type,
      'Accessed From': origin,
    };
    const names: readonly (keyof typeof facts)[] = places[place];
    if (names.includes('Accessed From')) origin = undefined;
    return pick(facts, names);
  }
  const logTo = (services: typeof both) => (name: string, place: Place, extra?: EventFacts) =>
    EventLogger.logEvent(name, () => ({ ...extra, ...describe(place) }), services);
  const logView = () => logTo(both)(CHAPTER_EVENTS.CardViewed, 'view');

  return {
    log: logTo(analytics),
    logToBoth: logTo(both),
    viewChapter() {
      logTo(both)(CHAPTER_EVENTS.LectureViewed, 'chapter');
      logView();
    },
    /** At most one event in 3 s, also when somebody leafs through the chapter quickly. */
    viewPage: throttle(logView, 3000),
    /** Keeps the first origin until an event has reported it: a later one is dropped. */
    setOrigin(next: string) {
      origin ??= next;
    },
  };
}

export type ReadingLog = ReturnType<typeof createReadingLog>;

import { pick } from 'es-toolkit';
import type { EventFacts } from '@/common/reports/EventLogger';
import { track } from '@/common/reports/track';
import { finishTracking, startTracking } from '@/common/reports/trackEvent';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getChapterFacts } from '../getChapterFacts';

export interface Practised {
  chapter: Chapter;
  syllabus?: Syllabus;
  /** Of the card in view. */
  exerciseId: string;
}

const chapter = ['Subject', 'Syllabus', 'Chapter Title'] as const;
const card = [...chapter, 'Exercise Id'] as const;
const everywhere = (name: string) => ({ Mixpanel: name, Intercom: name });

/** The analytics event for each step of practising, and the facts that it carries. */
const events = {
  practising: { names: everywhere('Chapter - View Chapter Exercises'), facts: chapter },
  viewing: { names: everywhere('Chapter - View Exercise Card'), facts: card },
  answered: {
    names: { Mixpanel: 'Chapter - Student answered exercise', Intercom: 'Answered chapter exercise' },
    facts: card,
  },
  checked: { names: 'Chapter - Student checked exercise answer', facts: card },
  solved: { names: 'Chapter - Student viewed exercise solution', facts: card },
  cleaned: { names: 'Chapter - Exercise Card Cleaned Up', facts: card },
  askedForHelp: {
    names: {
      Mixpanel: 'Chapter - Student pressed ChapterHelpButton',
      Intercom: 'Pressed ChapterHelpButton in chapter exercise',
    },
    facts: card,
  },
  changedLetters: { names: 'Font Size - Changed the font size in Chapter Exercise', facts: [...card, 'Year'] },
  savedPicture: { names: 'Save Image - Exercises Card', facts: ['Chapter Title', 'Year name', 'Exercise id'] },
} as const;
type Step = keyof typeof events;

/** Sends the analytics events about the practice of a chapter's questions. */
export function createPracticeLog(getPractised: () => Practised) {
  function describe(step: Step) {
    const { chapter, syllabus, exerciseId } = getPractised();
    const facts = { ...getChapterFacts(chapter, syllabus), 'Exercise Id': exerciseId, 'Exercise id': exerciseId };
    const names: readonly (keyof typeof facts)[] = events[step].facts;
    return pick(facts, names);
  }
  return {
    log: (step: Step, more?: EventFacts) => track(events[step].names, { ...describe(step), ...more }),
    /** Measures a step from now until the returned function runs. */
    time(step: 'practising' | 'viewing') {
      const nameConfig = events[step].names;
      const told = describe(step);
      startTracking({
        nameConfig,
        getProps: () => ({ mixpanelEventProperties: told, intercomEventProperties: told }),
      });
      return () => finishTracking({ nameConfig });
    },
  };
}

export type LogPractice = ReturnType<typeof createPracticeLog>['log'];

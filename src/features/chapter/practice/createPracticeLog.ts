import { pick } from 'es-toolkit';
import { finishTracking, startTracking, trackEvent } from '@/common/reports/trackEvent';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getYearName } from '@/model/tags/tagUtils';

export interface Practised {
  chapter: Chapter;
  syllabus?: Syllabus;
  /** Of the card in view. */
  exerciseId: string;
}

const chapter = ['Subject', 'Syllabus', 'Chapter Title'] as const;
const card = [...chapter, 'Exercise Id'] as const;

/** The steps of practising, under the names that analytics and messaging know them by, and what they tell. */
const events = {
  practising: { analytics: 'Chapter - View Chapter Exercises', messaging: 'same', facts: chapter },
  viewing: { analytics: 'Chapter - View Exercise Card', messaging: 'same', facts: card },
  answered: { analytics: 'Chapter - Student answered exercise', messaging: 'Answered chapter exercise', facts: card },
  checked: { analytics: 'Chapter - Student checked exercise answer', messaging: null, facts: card },
  solved: { analytics: 'Chapter - Student viewed exercise solution', messaging: null, facts: card },
  cleaned: { analytics: 'Chapter - Exercise Card Cleaned Up', messaging: null, facts: card },
  askedForHelp: {
    analytics: 'Chapter - Student pressed ChapterHelpButton',
    messaging: 'Pressed ChapterHelpButton in chapter exercise',
    facts: card,
  },
  changedLetters: {
    analytics: 'Font Size - Changed the font size in Chapter Exercise',
    messaging: null,
    facts: [...card, 'Year'],
  },
  savedPicture: {
    analytics: 'Save Image - Exercises Card',
    messaging: null,
    facts: ['Chapter Title', 'Year name', 'Exercise id'],
  },
} as const;
type Step = keyof typeof events;
type More = Record<string, string | number | boolean | undefined>;

/** Tells the outside services how the questions of a chapter are practised. */
export function createPracticeLog(getPractised: () => Practised) {
  const namesOf = (step: Step) => {
    const { analytics, messaging } = events[step];
    return { Mixpanel: analytics, Intercom: (messaging === 'same' ? analytics : messaging) ?? undefined };
  };
  const tell = (how: typeof trackEvent, step: Step, more?: More) => {
    const { chapter, syllabus, exerciseId } = getPractised();
    const year = (syllabus && getYearName(syllabus.schoolYearId)) ?? undefined;
    const facts = {
      Subject: chapter.subject?.name,
      Syllabus: syllabus?.title,
      'Chapter Title': chapter.title,
      'Exercise Id': exerciseId,
      'Exercise id': exerciseId,
      Year: year,
      'Year name': year,
    };
    const names: readonly (keyof typeof facts)[] = events[step].facts;
    const told = { ...pick(facts, names), ...more };
    how({
      nameConfig: namesOf(step),
      getProps: () => ({ mixpanelEventProperties: told, intercomEventProperties: told }),
    });
  };
  return {
    log: (step: Step, more?: More) => tell(trackEvent, step, more),
    /** From now until the returned function runs. */
    time(step: 'practising' | 'viewing') {
      tell(startTracking, step);
      return () => finishTracking({ nameConfig: namesOf(step) });
    },
  };
}

export type LogPractice = ReturnType<typeof createPracticeLog>['log'];

import { now } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import { type EventFacts, EventLogger, eventServices } from '@/common/reports/EventLogger';
import { track } from '@/common/reports/track';
import type { SchedulableClass } from '@/model/activities/groupSchedules';
import type { Chapter } from '@/model/models/Chapter';
import type { Activity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';

const events = {
  opened: { Mixpanel: 'Homework - Teacher opened homework creation', Intercom: 'Opened homework creation' },
  created: { Mixpanel: 'Homework - Teacher created draft', Intercom: 'Created homework draft' },
  edited: { Mixpanel: 'Homework - Teacher edited draft', Intercom: 'Edited homework draft' },
  scheduled: { Mixpanel: 'Homework - Teacher scheduled homework', Intercom: 'Scheduled homework' },
};

interface Facts {
  both?: EventFacts;
  Mixpanel?: EventFacts;
  Intercom?: EventFacts;
}

interface Place {
  chapter: Chapter;
  syllabus: Syllabus;
  /** The name of the school year. */
  yearName?: string;
  isNew: boolean;
  reusedHomework?: Activity;
  reusedHomeworkId?: string;
}

const getHoursUntil = (start: Date) => Math.max(0, dayjs(start).diff(now(), 'hour'));

/** Gives functions that send analytics events while a teacher makes, edits or gives homework. */
export function createHomeworkLog({ chapter, syllabus, yearName, isNew, reusedHomework, reusedHomeworkId }: Place) {
  const reuse = { Reusing: !!reusedHomework, 'Based on homework with id': reusedHomeworkId };

  function log(name: keyof typeof events, { intendedSituation }: Activity, { both, Mixpanel, Intercom }: Facts) {
    const common = {
      'Chapter Title': chapter.title,
      Syllabus: syllabus.title,
      Subject: chapter.subject?.name,
      ...both,
      ...Intercom,
    };
    track(
      { Mixpanel: events[name].Mixpanel },
      { 'Intended Situation': intendedSituation, ...reuse, ...common, ...Mixpanel },
    );
    track({ Intercom: events[name].Intercom }, common);
  }

  return {
    opened(homework: Activity) {
      log('opened', homework, { both: { Year: yearName } });
      EventLogger.startLoggingEvent(events[isNew ? 'created' : 'edited'].Mixpanel, reuse, {
        targets: [eventServices.MIXPANEL],
        reset: true,
      });
    },
    choseQuestions: (homework: Activity) =>
      log(isNew ? 'created' : 'edited', homework, {
        both: { 'Homework ID': homework.id, 'Number of exercises': homework.exerciseIds.length },
      }),
    keptDraft: (homework: Activity) =>
      log('edited', homework, {
        Intercom: { 'Homework ID': homework.id },
        Mixpanel: { Year: yearName, 'Number of exercises': homework.exerciseIds.length },
      }),
    gave(homework: Activity, classes: readonly SchedulableClass[]) {
      const { exerciseIds, startDate, endDate, intendedSituation, studentGroupId } = homework;
      const className = classes.find(({ id }) => id === studentGroupId)?.name;
      const end = endDate?.toDateString();
      log('scheduled', homework, {
        Intercom: { 'Year and School Class': `${yearName ?? ''}${className ?? ''}`, 'End Date': end },
        Mixpanel: {
          Year: yearName,
          'School Class': className,
          'Start Date': startDate?.toDateString(),
          'End Date': end,
          'Homework ID': homework.id,
          'Number of exercises': exerciseIds.length,
          'Intended Situation': intendedSituation,
          ...(intendedSituation === 'classroom' && startDate && { 'Hours until start': getHoursUntil(startDate) }),
        },
      });
    },
  };
}

export type HomeworkLog = ReturnType<typeof createHomeworkLog>;

import { uniq } from 'es-toolkit';
import type { Activity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';
import { ASSIGNMENTS_EVENTS, HOMEWORK_EVENTS } from './activityEvents';
import { isAssignment, isExam } from './kinds';

interface Named {
  name: string;
}

interface EventContext {
  /** The part of the app that the student came from. */
  accessedFrom?: string;
  activity: Activity;
  chapterDescriptions: { title: string; subject?: Named | null }[];
  /** What this event alone tells. It replaces common properties, except those that only assignments or exams have. */
  extraProperties?: Record<string, unknown>;
  /** Told only if there are no chapters: otherwise the subjects of the chapters are told. */
  subjects?: Named[];
  syllabusTitle: string;
  /** The id by which the school tells this device from the student's others. Only told of exams. */
  activeSessionId?: string | null;
}

/** What every event about an activity tells, for product analytics and for customer messaging. */
export function getCommonActivityEventProperties({
  accessedFrom,
  activity,
  chapterDescriptions,
  extraProperties,
  subjects,
  syllabusTitle,
  activeSessionId,
}: EventContext) {
  const { endDate, intendedSituation } = activity;
  const hasChapters = chapterDescriptions.length > 0;
  const namedSubjects = hasChapters ? chapterDescriptions.flatMap(({ subject }) => subject ?? []) : subjects;
  const common = {
    'Accessed From': accessedFrom,
    Subjects: namedSubjects ? uniq(namedSubjects.map(({ name }) => name)) : null,
    Syllabus: syllabusTitle,
    'Chapter Titles': hasChapters ? chapterDescriptions.map(({ title }) => title) : null,
    'Activity ID': activity.id,
    'Activity Type': activity.type,
    'Exercises Number': activity.exerciseIds.length,
    ...extraProperties,
    ...(isAssignment(activity) && {
      'Assignment Type': activity.assignmentType,
      'Assignment AnswerKind': activity.answerKind,
      'Attachments Number': activity.attachments.length,
    }),
    ...(isExam(activity) && { 'Active Session ID': activeSessionId }),
  };
  return {
    intercomEventProperties: {
      ...(endDate && { End_date: Math.floor(endDate.getTime() / 1000) }),
      ...common,
    },
    mixpanelEventProperties: {
      ...(intendedSituation && { 'Intended Situation': intendedSituation }),
      ...(endDate && { 'End Date': endDate.toISOString() }),
      ...common,
    },
  };
}

const homeworkDelivery = {
  started: HOMEWORK_EVENTS.DeliveryStarted,
  finished: HOMEWORK_EVENTS.DeliveryFinished,
  afterDeadline: HOMEWORK_EVENTS.DeliveryAfterDeadline,
  connectionError: HOMEWORK_EVENTS.DeliveryConnectionError,
  unexpectedError: HOMEWORK_EVENTS.DeliveryUnexpectedError,
  unknownForbidden: HOMEWORK_EVENTS.UnknownForbiddenError,
  notFound: HOMEWORK_EVENTS.DeliveryActivityNotFoundError,
  alreadyDelivered: HOMEWORK_EVENTS.ActivityAlreadyDeliveredError,
};

/** The outcomes that are missing here have no event for assignments: they are not logged. */
const assignmentDelivery: Partial<typeof homeworkDelivery> = {
  started: ASSIGNMENTS_EVENTS.DeliveryStarted,
  finished: ASSIGNMENTS_EVENTS.DeliveryFinished,
  afterDeadline: ASSIGNMENTS_EVENTS.DeliveryAfterDeadline,
  connectionError: ASSIGNMENTS_EVENTS.DeliveryConnectionError,
  unexpectedError: ASSIGNMENTS_EVENTS.DeliveryUnexpectedError,
};

export const getDeliveryEventsByActivityType = (type: Activity['type']): Partial<typeof homeworkDelivery> =>
  type === 'assignment' ? assignmentDelivery : homeworkDelivery;

/** The properties of a syllabus. Product analytics and customer messaging get the same ones. */
export function getSyllabusEventProperties({ id, title }: Pick<Syllabus, 'id' | 'title'>) {
  const properties = { 'Syllabus ID': id, Syllabus: title };
  return { intercomEventProperties: properties, mixpanelEventProperties: properties };
}

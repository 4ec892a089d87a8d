import type { Activity, ActivityType, AssignmentType, IntendedSituation } from '@/model/records/activity';

type Kind = Pick<Activity, 'type' | 'intendedSituation'>;

export const isHomework = ({ type }: Pick<Activity, 'type'>) => type === 'homework';
export const isExam = ({ type }: Pick<Activity, 'type'>) => type === 'exam';
export const isAssignment = ({ type }: Pick<Activity, 'type'>) => type === 'assignment';
export const isBlankAssignment = ({ assignmentType }: Pick<Activity, 'assignmentType'>) => assignmentType === 'blank';

export const isClassroomIntendedActivity = ({ intendedSituation }: Pick<Activity, 'intendedSituation'>) =>
  intendedSituation === 'classroom';
export const isHomeworkAtHome = (activity: Kind) => isHomework(activity) && activity.intendedSituation === 'home';
export const isHomeworkAtClassroom = (activity: Kind) => isHomework(activity) && isClassroomIntendedActivity(activity);

export const isDraft = (activity: Pick<Activity, 'isDraft'>) => activity.isDraft;

/** Some students of the class only. */
export const wasPartiallyAssigned = (activity: Pick<Activity, 'isDraft' | 'wasAssignedToWholeClass'>) =>
  !activity.isDraft && !activity.wasAssignedToWholeClass;

/** A printed activity is kept only as a Drive file. */
export const isOfflineActivity = ({
  googleDriveUri,
  startDate,
  endDate,
  isDraft,
}: Pick<Activity, 'googleDriveUri' | 'startDate' | 'endDate' | 'isDraft'>) =>
  Boolean(googleDriveUri) && !startDate && !endDate && !isDraft;

/** Students get no other activities than these. */
export const isPublishedOnline = (activity: Parameters<typeof isOfflineActivity>[0]) =>
  !activity.isDraft && !isOfflineActivity(activity);

interface ActivityLabelInfo {
  type: ActivityType;
  intendedSituation?: IntendedSituation | null;
  assignmentType?: AssignmentType | '' | null;
  /** Told by the caller: records do not carry it. */
  isOfflineActivity?: boolean;
}

const typeNames: Record<ActivityType, string> = { homework: 'Exercícios', exam: 'Prova', assignment: 'Trabalho' };
const situationNames: Record<IntendedSituation, string> = { classroom: 'sala', home: 'casa' };
const homeworkNames: Record<IntendedSituation, string> = {
  classroom: 'Exercícios para Sala',
  home: 'Exercícios para Casa',
};
const assignmentNames: Record<AssignmentType, string> = {
  blank: 'Trabalho',
  'hands-on': 'Mão na Massa',
  research: 'Pesquisa',
  'directed-study': 'Estudo Dirigido',
};

/** False for a type that is newer than this app. */
export const isTypeKnown = ({ type }: Pick<Activity, 'type'>) => Object.hasOwn(typeNames, type);

export const getSituationDisplayName = (situation?: IntendedSituation | null): string | undefined =>
  situation ? situationNames[situation] : undefined;

/** Undefined for homework without an intended situation, and for a type that is newer than this app. */
export function getActivityDisplayName(activity: ActivityLabelInfo): string | undefined {
  switch (activity.type) {
    case 'exam':
      return activity.isOfflineActivity ? 'Prova Impressa' : 'Prova Online';
    case 'homework':
      return activity.intendedSituation ? homeworkNames[activity.intendedSituation] : undefined;
    case 'assignment':
      return assignmentNames[activity.assignmentType || 'blank'];
  }
}

/** A type that is newer than this app has no name here. */
export const getActivityTypeLabel = (activity: ActivityLabelInfo) =>
  getActivityDisplayName(activity) ?? typeNames[activity.type] ?? 'Atividade';

export const shortenActivityTypeLabel = (label: string) => label.replace('Exercícios', 'Exerc.');

export function getActivityTypeDisplayName(type?: ActivityType | null) {
  if (type === 'exam') return 'prova';
  return type === 'assignment' ? 'trabalho' : 'atividade';
}

/** The termination completes words such as "Est" ("Esta prova"). The article also ends participles ("enviada"). */
export const getActivityArticleAndPronoun = (type?: ActivityType | null) =>
  type === 'assignment'
    ? { article: 'o', possessivePronoun: 'seu', demonstrativePronounTermination: 'e' }
    : { article: 'a', possessivePronoun: 'sua', demonstrativePronounTermination: 'a' };

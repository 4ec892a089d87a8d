import { uniq } from 'es-toolkit';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getStudentGroupsEventProperties } from '@/model/studentGroups/studentGroupUtils';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import type { TagsById } from '@/model/tags/tagUtils';
import { isAssignment } from './kinds';

interface Named {
  name: string;
}

interface TeacherEvent {
  /** The part of the app that sends the event, such as "Assignment Report". */
  accessedFrom: string;
  activity: Activity;
  syllabus: Syllabus & Partial<Pick<JoinedSyllabus, 'studentGroupsFromStudentGroupIds'>>;
  tags: TagsById;
  chapterDescriptions?: readonly { title: string; subject?: Named | null }[];
  /** Told only if there are no chapters: otherwise the subjects of the chapters are told. */
  subjects?: readonly Named[];
  /** The activity that was used again for this one. */
  baseActivity?: Activity;
  /** What this event alone tells. It replaces common properties of the same name. */
  extraProperties?: Record<string, unknown>;
}

/** What every event of teachers about an activity tells. The title that they typed is not told. */
export function getCommonActivityEventProperties({
  accessedFrom,
  activity,
  syllabus,
  tags,
  chapterDescriptions = [],
  subjects,
  baseActivity,
  extraProperties,
}: TeacherEvent) {
  const hasChapters = chapterDescriptions.length > 0;
  const known = hasChapters ? chapterDescriptions.flatMap(({ subject }) => subject ?? []) : subjects;
  const titles = hasChapters ? chapterDescriptions.map(({ title }) => title) : null;
  const group = syllabus.studentGroupsFromStudentGroupIds?.find(({ id }) => id === activity.studentGroupId);
  const common = {
    'Access Configuration': activity.accessConfiguration,
    'Accessed From': accessedFrom,
    'Activity ID': activity.id,
    'Activity Type': activity.type,
    'Chapter Title': titles?.[0] ?? null,
    'Chapter Titles': titles,
    Syllabus: syllabus.title,
    Subject: known ? known[0]?.name : null,
    Subjects: uniq((known ?? []).map(({ name }) => name)),
    'Syllabus School Year': getSyllabusSchoolYearTag(syllabus, tags)?.name,
    'Start Date': activity.startDate?.toISOString(),
    'End Date': activity.endDate?.toISOString(),
    'Has shuffled exercises': activity.shuffleExercises,
    'Number of exercises': activity.exerciseIds.length,
    'Number of assigned students': activity.assignedStudents?.length,
    'Was Assigned To Whole Class': activity.wasAssignedToWholeClass,
    ...(isAssignment(activity) && {
      'Assignment Type': activity.assignmentType,
      'Assignment AnswerKind': activity.answerKind,
      'Attachments Number': activity.attachments.length,
    }),
    ...(group && getStudentGroupsEventProperties([group])),
    ...extraProperties,
  };
  return {
    intercomEventProperties: common,
    mixpanelEventProperties: {
      'Intended Situation': activity.intendedSituation,
      Reusing: !!baseActivity,
      'Based on activity with id': baseActivity?.id,
      'Chapter Ids': activity.chapterIds,
      'Syllabus Id': syllabus.id,
      'Collection Id': syllabus.collectionId,
      ...common,
    },
  };
}

import { serializeDateIgnoringTimezone } from '@/common/dateUtils';
import { getRunTime } from '@/common/getTick';
import type {
  AccessConfiguration,
  Activity,
  ActivityDeliveryStatus,
  ActivityType,
  AnswerKind,
  AssignedStudentsByDeliveryInfo,
  AssignmentType,
  BundleURIs,
  IntendedSituation,
} from '@/model/records/activity';
import { activityDeliveryStatusAdapter } from './activityDeliveryStatusAdapter';
import { attachmentsAdapter } from './attachmentsAdapter';
import {
  asSent,
  expected,
  fields,
  flag,
  instant,
  label,
  listOf,
  mapOf,
  number,
  optional,
  orNull,
  stamp,
  text,
  texts,
  wallClock,
  wholeListOf,
} from './readers';
import { scoringInfoAdapter } from './scoringInfoAdapter';

interface RemoteActivity {
  activity: unknown;
  /** As the service sends it. */
  scoringInfo?: unknown;
  deliveryStatus?: ActivityDeliveryStatus | null;
}

interface RemoteActivities {
  activities: unknown;
  /** Both keyed by activity id, as the service sends them. */
  scoringInfo?: unknown;
  activityStatus?: unknown;
}

export const activitiesAdapter = {
  convertOneFromRemote({ activity, scoringInfo, deliveryStatus = null }: RemoteActivity): Activity {
    const read = fields(activity);
    const scoring = optional(scoringInfoAdapter.fromRemote)(scoringInfo);
    const isGraded = read('is_graded', optional(flag));
    const secondsToEndDate = read('seconds_to_end_date', optional(number));
    return {
      id: read('id', text),
      accessConfiguration: read('access_configuration', optional(text<AccessConfiguration>)),
      answerKindByExerciseId: read('answer_kind_by_exercise_id', optional(mapOf(orNull(text<AnswerKind>)))) ?? {},
      answerKind: read('answer_kind', optional(text<AnswerKind>)),
      assignmentType: read('assignment_type', optional(text<AssignmentType>)),
      attachments: read('attachments', orNull(attachmentsAdapter.fromRemote)) ?? [],
      authorId: read('author_id', optional(text)),
      chapterIds: read('chapter_ids', texts),
      createdAt: read('created_at', orNull(stamp(instant))),
      endDate: read('end_date', orNull(wallClock)),
      exerciseIds: read('exercise_ids', texts),
      exerciseBundleETags: read('exercise_bundle_etags', orNull(wholeListOf(expected(text)))),
      exerciseBundleURIs: read('exercise_bundle_uris', orNull(wholeListOf(expected(asSent<BundleURIs>)))),
      googleDriveUri: read('google_drive_uri', orNull(text)),
      hasExceededDeadline: read('has_exceeded_deadline', flag) || secondsToEndDate === 0,
      instructions: read('instructions', optional(text)),
      intendedSituation: read('intended_situation', optional(text<IntendedSituation>)),
      isDraft: read('is_draft', flag),
      isGraded: isGraded === undefined ? true : isGraded,
      pointsByQuestionId: read('points_by_question_id', optional(mapOf(expected(number)))) ?? {},
      shuffleExercises: read('shuffle_exercises', flag),
      startDate: read('start_date', orNull(wallClock)),
      syllabusId: read('syllabus_id', expected(text)),
      tagIds: read('tag_ids', texts),
      studentGroupId: read('student_group_id', optional(text)),
      title: read('title', label),
      type: read('type', expected(text<ActivityType>)),
      deliveryStatus,
      gradableQuestionCount: scoring?.questionCount,
      gradedQuestionCount: scoring?.gradedQuestionCount,
      secondsToEndDate,
      secondsToSolutionsAvailable: read('seconds_to_solutions_available', optional(number)),
      secondsToStartDate: read('seconds_to_start_date', optional(number)),
      countedAt: new Date(getRunTime()),
      studentHomeworkGradeSum: scoring?.studentHomeworkGradeSum,
      assignedStudents: read('assigned_students', optional(listOf(text))),
      assignedStudentsByDeliveryInfo:
        read('assigned_students_by_delivery_info', orNull(readAssignedStudents)) ?? undefined,
      wasAssignedToWholeClass: read('was_assigned_to_whole_class', optional(flag)),
    };
  },

  fromRemote({ activities, scoringInfo, activityStatus }: RemoteActivities): Activity[] {
    const scoringById = optional(asSent<Record<string, unknown>>)(scoringInfo);
    const statusById = optional(asSent<Record<string, unknown>>)(activityStatus);
    return listOf((activity) => {
      const id = fields(activity)('id', text);
      const deliveryStatus = activityDeliveryStatusAdapter.convertFromRemote(statusById?.[id]);
      return activitiesAdapter.convertOneFromRemote({ activity, scoringInfo: scoringById?.[id], deliveryStatus });
    })(activities);
  },

  serialize: (activity: Activity) => ({
    id: activity.id,
    access_configuration: activity.accessConfiguration,
    answer_kind: activity.answerKind,
    answer_kind_by_exercise_id: activity.answerKindByExerciseId,
    assigned_students: activity.assignedStudents,
    assignment_type: activity.assignmentType,
    attachments: attachmentsAdapter.toRemote(activity.attachments ?? []),
    author_id: activity.authorId,
    chapter_ids: activity.chapterIds,
    created_at: activity.createdAt?.toISOString() ?? null,
    end_date: activitiesAdapter.dateToRemote(activity.endDate),
    exercise_ids: activity.exerciseIds,
    google_drive_uri: activity.googleDriveUri,
    has_exceeded_deadline: activity.hasExceededDeadline,
    instructions: activity.instructions,
    intended_situation: activity.intendedSituation,
    is_draft: activity.isDraft,
    is_graded: activity.isGraded,
    points_by_question_id: activity.pointsByQuestionId,
    shuffle_exercises: activity.shuffleExercises,
    start_date: activitiesAdapter.dateToRemote(activity.startDate),
    student_group_id: activity.studentGroupId,
    syllabus_id: activity.syllabusId,
    tag_ids: activity.tagIds,
    // Homework that is made in this app has no title: then the key is left out.
    title: activity.title || undefined,
    type: activity.type,
    was_assigned_to_whole_class: activity.wasAssignedToWholeClass,
  }),

  toRemote: (activities: readonly Activity[]) => activities.map(activitiesAdapter.serialize),

  _dateFromRemote: wallClock,

  dateToRemote: (date?: Date | null) => (date ? serializeDateIgnoringTimezone(date) : null),
};

export function readAssignedStudents(json: unknown): AssignedStudentsByDeliveryInfo {
  const read = fields(json);
  return { delivered: read('delivered', texts), notDelivered: read('not_delivered', texts) };
}

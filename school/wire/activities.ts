import type { Attachment } from './materials';
import type { Member } from './people';
import type { Instant, LocalDate } from './values';

export type AnswerKind = 'choice' | 'text' | 'photo' | 'google_drive_file' | 'drawing' | null;

/** What the app writes of an activity. */
export type WrittenActivity = {
  id: string;
  access_configuration: 'no_access' | 'answers_only' | 'answers_and_solutions' | 'full_access';
  answer_kind: string | null;
  answer_kind_by_exercise_id: Record<string, AnswerKind>;
  assigned_students: string[];
  assignment_type: string | null;
  attachments: Attachment[];
  author_id: string;
  chapter_ids: string[];
  created_at: Instant;
  end_date: LocalDate | null;
  exercise_ids: string[];
  google_drive_uri: string | null;
  has_exceeded_deadline: boolean;
  instructions: string | null;
  intended_situation: 'home' | 'classroom' | null;
  is_draft: boolean;
  is_graded?: boolean;
  points_by_question_id: Record<string, number> | null;
  shuffle_exercises: boolean;
  start_date: LocalDate | null;
  student_group_id: string | null;
  syllabus_id: string | null;
  tag_ids: string[];
  title: string;
  type: 'homework' | 'exam' | 'assignment';
  was_assigned_to_whole_class: boolean;
};

export type Activity = WrittenActivity & {
  exercise_bundle_etags: string[] | null;
  exercise_bundle_uris: Record<'1.0' | '2.0' | '3.0', string>[] | null;
  /** Null without a date, as in drafts and printed activities. */
  seconds_to_start_date: number | null;
  seconds_to_end_date: number | null;
  seconds_to_solutions_available: number | null;
  /** Only for those who ask for it. */
  assigned_students_by_delivery_info?: { delivered: string[]; not_delivered: string[] };
};

export type DeliveryStatus = {
  activity_id: string;
  membership_id: string;
  active_session_id: string | null;
  created_at: LocalDate;
  updated_at: LocalDate;
  started_at: LocalDate | null;
  /** Set once the student has handed in. */
  finished_at: LocalDate | null;
  /** Set once the teacher has ended the activity early. */
  closed_at: LocalDate | null;
};

export type SyncData = {
  activity_status: DeliveryStatus | null;
  start_date: LocalDate | null;
  end_date: LocalDate | null;
  seconds_to_start_date: number | null;
  seconds_to_end_date: number | null;
  seconds_to_solutions_available: number | null;
  show_solutions_after: LocalDate | null;
};

export type ScoringInfo = {
  question_count: number;
  graded_question_count: number;
  student_homework_grade_sum: number;
  max_grade_given_graded_questions: number;
};

export type Answer = {
  activity_id: string;
  exercise_id: string;
  question_id: string | null;
  member_id: string;
  choice_id: string | null;
  text_answer: string | null;
  photo_uris: string[];
  attachments: Attachment[];
  is_final: boolean;
  recorded_at: Instant;
};

export type Feedback = {
  activity_id: string;
  student_id: string;
  teacher_id: string;
  exercise_id: string;
  question_id: string;
  comment: string | null;
  /** "75%", or null while there is no grade. */
  grade: string | null;
  published: boolean;
  created_at: Instant;
  updated_at: Instant;
};

export type Participation = 'hasnt_started' | 'has_started' | 'delivered' | 'forced_delivery' | 'not_delivered';

export type ActivityReport = {
  activity_id: string;
  participation_status_by_membership_id: Record<string, Participation>;
  statistics: {
    statistics_by_question: Record<
      string,
      { graded_question_count: number; question_grade_sum: number; choices: Record<string, number> }
    >;
    statistics_by_student: Record<string, ScoringInfo>;
  };
  _embedded: {
    activity: Activity;
    answers: Answer[];
    feedbacks: Feedback[];
    students: Member[];
    assigned_students_by_delivery_info: { delivered: string[]; not_delivered: string[] };
  };
};

export type HelpedMe = {
  id: string;
  homework_id: string;
  membership_id: string;
  exercise_id: string;
  card_id: string | null;
};

import type { Member } from './people';
import type { Instant, LocalDate } from './values';

export type ChapterPlan = {
  chapter_id: string;
  /** Lessons; null until somebody has said how many. */
  duration: number | null;
  expected_checkout_date?: LocalDate | null;
  expected_check_out_date_by_student_group_id?: Record<string, LocalDate>;
};

export type Syllabus = {
  id: string;
  display_name: string;
  year: number;
  school_year_id: string;
  collection_id: string;
  main_subject_id: string;
  subject_ids: string[];
  base_suggestion_id: string | null;
  suggestion_ids: string[];
  student_group_ids: string[];
  student_groups: string[][];
  teachers_membership_ids: string[];
  teachers: Member[];
  weekly_classes: number;
  expected_duration: number;
  hide_chapter_videos: boolean;
  google_drive_uri: string | null;
  video_conferences: { link: string; student_group: string[]; student_group_id: string }[];
  updated_at: LocalDate;
  periods: { chapter_plans: ChapterPlan[] }[];
};

export type SyllabusInterval = {
  display_name: string;
  start_date: Instant;
  end_date: Instant;
  syllabus_ids: string[];
  school_year_id: string | null;
  calendar_year: number;
};

export type SyllabusSuggestion = {
  id: string;
  display_name: string;
  collection_id: string;
  subject_id: string;
  chapter_durations_by_school_year_id: Record<string, { chapter_id: string; duration: number }[]>;
  program_content_url_by_segment_id: Record<string, string>;
};

export type Subject = {
  id: string;
  name: string;
  color: string;
  secondary_color: string;
  knowledge_area: string;
  image_by_school_year_segment_id: Record<string, string>;
  initial_segments_background: string | null;
  initial_segments_icon: string | null;
};

export type ChapterProgress = {
  id: string;
  chapter_id: string;
  syllabus_id: string;
  tag_ids: string[];
  student_group_id: string;
  check_in_date: Instant | null;
  check_out_date: Instant | null;
};

export type ChapterSummary = {
  chapter_id: string;
  syllabus_id: string;
  chapter_progress: ChapterProgress[];
  extra_content_ids: string[];
  assignment_ids: string[];
  homework_ids: string[];
  new_extra_content_ids: string[];
  chapter_rated: boolean;
  extra_content_summaries: { id: string; tag_ids: string[]; student_group_ids: string[] }[];
  assignment_summaries: { id: string; tag_ids: string[]; student_group_id: string }[];
  homework_summaries: { id: string; tag_ids: string[]; student_group_id: string }[];
};

export type ChapterRating = {
  chapter_id: string;
  collection_id: string;
  syllabus_id: string;
  comment: string;
  rating: number | null;
  /** What readers of the teachers' chapters chose in place of stars. */
  likes?: string[];
  dislikes?: string[];
};

export type BinaryRating = {
  type: 'solution_rating' | 'video_rating';
  key: string;
  rating: boolean;
  created_at: Instant;
  updated_at: Instant;
};

import type { Exercise } from './chapters';

export type Level = 'low' | 'medium' | 'high' | null;

export type StudyPlanActivity = {
  id: string;
  chapter_id: string;
  syllabus_id: string;
  is_basic_training: boolean;
  type: string;
  week_day: number;
  exercise_ids: string[];
  exercise_bundle_etags: string[] | null;
  exercise_bundle_uris: Record<'1.0' | '2.0' | '3.0', string>[] | null;
  homework_id: string | null;
  card_id: string | null;
  box_id: string | null;
  video_options: {
    id: string;
    title: string;
    description: string;
    url: string;
    links: { name: string; url: string }[];
  }[];
  is_marked_as_done: boolean;
  self_assessment_exercise?: Exercise | null;
};

export type StudyPlan = {
  id: string;
  start_date: string;
  end_date: string;
  activities_by_week_day: Record<string, StudyPlanActivity[]>;
};

export type StudyGuideReport = {
  week_start_date: string;
  week_end_date: string;
  weekly_delivery_rate: { level: Level; value: number | null };
  weekly_grade_average: { level: Level; value: number | null };
  chapter_performances: {
    chapter_id: string;
    syllabus_id: string;
    delivery_rate_level: Level;
    delivery_rate: number | null;
    grade_level: Level;
    grade_average: number | null;
  }[];
  study_plan?: StudyPlan | null;
  is_possible_to_create_study_plan: boolean;
};

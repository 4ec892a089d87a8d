import type { Instant } from './values';

export type Cell = { id: string; type: string; [key: string]: unknown };

export type Question = {
  question_id: string;
  type: 'MultipleChoice' | 'Essay' | 'Drawing';
  wording: Cell[];
  solution: Cell[];
  correct_choice_id?: string;
  choices?: { id: string; content: Cell[] }[];
  drawing_background_image?: string | null;
};

export type Exercise = {
  exercise_id: string;
  author_id: string | null;
  chapter_id: string;
  chapter_associations: { chapter_id: string; collection_id: string }[];
  context: Cell[];
  questions: Question[];
  created_at: Instant;
  updated_at: Instant;
  is_authorial: boolean;
  editability: string | null;
  origin: string | null;
  year: number | null;
  thinking_routine: string | null;
};

export type Box = {
  id: string;
  type: string;
  title: string | null;
  name_complement: string | null;
  description: string | null;
  cells: Cell[];
};

export type Card = { id: string; title: string; type: string | null; boxes: Box[] };

export type CardDivision = {
  starting_index: number;
  title: string;
  is_learning_expectation: boolean;
  is_mission: boolean;
  mission_learning_expectations: string[];
  exercise_ids: string[];
};

export type Video = {
  id: string;
  title: string;
  description: string;
  duration: number;
  thumbnail: string;
  url: string;
  author: string;
  source: string;
  links: { name: string; url: string }[];
};

export type Chapter = {
  id: string;
  version_id: string;
  collection_id: string;
  display_name: string;
  description: string;
  thumbnail: string | null;
  duration: number;
  published: boolean;
  updated_at: Instant;
  school_year_segment_id: string;
  classifications: { subjects: string[] };
  headers_cells: { h1: string[]; h2: string[]; card_title: string[] };
  thematic_unit: { id: string; display_name: string; parent_value_id: string | null } | null;
  terms_and_concepts: string[];
  bncc_skill_ids: string[];
  support_text_url: string | null;
  virtual_book_url: string | null;
  collection_credits: string[];
  learning_expectations: string[];
  card_divisions: CardDivision[];
  cards: Card[];
  classroom_exercises: Exercise[];
  proposed_exercises: Exercise[];
  exam_exercises: Exercise[];
  exclusive_exercises: Exercise[];
  hidden_exercises: Exercise[];
  videos: Video[];
  curated_videos: Video[];
};

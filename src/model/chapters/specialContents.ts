export const cardTypes = [
  'practice',
  'to_start_and_think_about',
  'scientist_viewpoint',
  'what_to_do',
  'resume_initial_problem',
  'chapter_summary',
  'abstract',
];
export const thinkingRoutineBoxes = ['thinking_routine'];
export const activeLearningActivityBoxes = [
  'interpreting_historical_sources',
  'conversation_wheel_v2',
  'exploring',
  'expressing_ideas_v2',
  'hands_on',
  'investigating_without_exercises_v2',
  'points_of_view_v2',
  'express_yourself',
];
export const exerciseBoxes = [
  'inside_the_text',
  'it_is_your_turn_v2',
  'keep_an_eye_graph_v2',
  'keep_an_eye_map_v2',
  'read_and_analyze_v2',
  'sobre_el_texto_v2',
  'sobre_la_cancion_v2',
];
type SpecialContentTypes = Record<'cards' | 'boxes' | 'cells' | 'other', string[]>;
/** The contents that have an entry of their own in a chapter's outline. */
export const chapterSectionSpecialTypes: SpecialContentTypes = {
  cards: [...cardTypes],
  boxes: [...activeLearningActivityBoxes, ...thinkingRoutineBoxes, ...exerciseBoxes],
  cells: ['H2HeaderCell'],
  other: [],
};
export const initialSegmentsChapterSpecialContentTypes: SpecialContentTypes = {
  cards: [],
  boxes: ['extra_activity'],
  cells: ['AudioCell', 'ExternalLinkCell', 'PDFCell', 'StudentPracticeKahootCell', 'TeacherExclusiveKahootCell'],
  other: ['thinking_routine', 'bonus_exercise'],
};
/** The types of the headings in an outline: first that of its sections, then that of their subsections. */
export const chapterSectionTypes = ['H1HeaderCell', 'H2HeaderCell'];

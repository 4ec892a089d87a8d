/** The only answer of an assignment that consists of files. */
export const defaultExerciseIdForAssignment = '0';
export const defaultQuestionIdForAssignment = '0-0-0-0-0';

/** These ids name the answer to an assignment, which is answered as a whole. */
export const defaultExerciseIdForAssignment = '0';
export const defaultQuestionIdForAssignment = '0-0-0-0-0';

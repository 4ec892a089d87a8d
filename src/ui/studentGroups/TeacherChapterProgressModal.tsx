/** Sets the progress of several classes at once, which phones don't offer: they draw nothing. */
export const TeacherChapterProgressModal = (_: object) => null;

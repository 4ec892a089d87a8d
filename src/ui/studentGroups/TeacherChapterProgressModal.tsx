/** For changing the progress of several classes at once. Only the web app offers that: here nothing is drawn. */
export const TeacherChapterProgressModal = (_: object) => null;

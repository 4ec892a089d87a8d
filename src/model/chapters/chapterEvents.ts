export const CHAPTER_EVENTS = {
  LectureViewedFromCode: 'ChapterLecture Viewed From Code',
  LectureViewed: 'ChapterLecture Viewed',
  CardViewed: 'ChapterLectureCard Viewed',
  BonusViewed: 'BonusExercises Viewed',
  ChapterShowTeacherTip: 'ChapterShowTeacherTip View',
  ChapterExtraActivityBox: 'ChapterExtraActivityBox Viewed',
};

export const CHAPTER_RATING_EVENTS = {
  RatingStarted: 'ChapterRating Started',
  RatingSaved: 'ChapterRating Saved',
  RatingAbandoned: 'ChapterRating Abandoned',
  RatingFailed: 'ChapterRating Failed',
};

export const COLLECTION_CREDITS_EVENTS = {
  CollectionCreditsClicked: 'CollectionCredits ButtonClicked',
  CollectionCreditsView: 'CollectionCredits View',
};

export const CONTENT_REPORT_PROBLEM_EVENTS = {
  ExerciseReportStart: 'Exercise ContentReportStart',
  ChapterReportStart: 'Chapter ContentReportStart',
  ChapterReportSubmit: 'Chapter ContentReportSubmit',
  ExerciseReportSubmit: 'Exercise ContentReportSubmit',
};

export const KAHOOT_EVENTS = {
  TeacherExclusiveKahootCellClicked: 'TeacherExclusiveKahootCell Clicked',
  StudentPracticeKahootCellClicked: 'StudentPracticeKahootCell Clicked',
};

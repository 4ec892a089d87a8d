export const PLANNING_TAB_EVENTS = {
  savePlannedSchoolWeeks: 'Planning Tab - Save School Weeks',
  saveTeachers: 'Planning Tab - Save Teachers',
  saveWeeklyClasses: 'Planning Tab - Save Weekly Classes',
};

export const CHAPTER_PROGRESS_EVENTS = {
  updatedMultipleStudentGroups: 'ChapterProgress - Updated Multiple Student Groups',
};

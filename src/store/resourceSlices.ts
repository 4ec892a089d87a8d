import {
  basicResourceReducer,
  doublyKeyedResourceReducer,
  keyedResourceReducer,
} from '@/data/resources/state/resourceReducer';

/** Slices that only their own fetch changes. Keyed ones have an entry for each chapter, syllabus or the like. */
export const resourceSlices = {
  allBnccSkillsResource: basicResourceReducer('allBnccSkillsResource'),
  allClassroomsResource: keyedResourceReducer(
    'classroomsResource',
    ({ syllabusInterval }) => syllabusInterval.calendarYear,
  ),
  authorialExercisesResource: keyedResourceReducer('authorialExercisesResource', ({ syllabus }) => syllabus.id),
  availableStudentGroupsResource: basicResourceReducer('availableStudentGroupsResource'),
  bnccSkillsResource: keyedResourceReducer('bnccSkillsResource', ({ chapterId }) => chapterId),
  chapterCodesMappingResource: basicResourceReducer('chapterCodesMappingResource'),
  chapterExercisesResource: doublyKeyedResourceReducer(
    'chapterExercisesResource',
    ({ collectionId }) => collectionId,
    ({ chapterId }) => chapterId,
  ),
  collectionChapterMappingsResource: basicResourceReducer('collectionChapterMappingsResource'),
  collectionCreditsResource: keyedResourceReducer('collectionCreditsResource', ({ syllabusId }) => syllabusId),
  exerciseBundleResources: keyedResourceReducer('exerciseFromBundleResource', ({ key }) => key),
  exerciseResource: keyedResourceReducer('exerciseResource', ({ exerciseId }) => exerciseId),
  inviteResource: basicResourceReducer('inviteResource'),
  joinedStudentGroupsResource: basicResourceReducer('joinedStudentGroupsResource'),
  loginQrCodeDataResourceByStudentGroupId: keyedResourceReducer(
    'loginQrCodeDataResourceByStudentGroupId',
    ({ studentGroupId }) => studentGroupId,
  ),
  orderedCollectionIdsResource: basicResourceReducer('orderedCollectionIdsResource'),
  organizationStudentGroupsResource: basicResourceReducer('organizationStudentGroupsResource'),
  /** Fetches with different syllabi share the entry of their student. */
  portfolioPostsByStudentMembershipIdResource: keyedResourceReducer(
    'portfolioPostsByStudentMembershipIdResource',
    ({ studentMembershipId }) => studentMembershipId,
  ),
  previouslyStudiedChaptersResourceBySyllabusId: keyedResourceReducer(
    'previouslyStudiedChaptersResourceBySyllabusId',
    ({ syllabusId }) => syllabusId,
  ),
  schoolYearSegmentsResource: basicResourceReducer('schoolYearSegmentsResource'),
  sharedChapterAnswersResource: keyedResourceReducer('sharedChapterAnswersResource', ({ chapterId }) => chapterId),
  signupAvailableStudentGroupsResource: basicResourceReducer('signupAvailableStudentGroupsResource'),
  studentsFromPastYearResourceByYear: keyedResourceReducer('studentsFromPastYearResource', ({ year }) => year),
  studentsResource: basicResourceReducer('students'),
  subjectsResource: basicResourceReducer('subjectsResource'),
  syllabusSuggestionsResource: basicResourceReducer('syllabusSuggestionsResource'),
  tagKindsResource: basicResourceReducer('tagKindsResource'),
  tagsResource: basicResourceReducer('tagsResource'),
  youtubeVideoInChapterPageByUrl: keyedResourceReducer('youtubeVideoInChapterPage', ({ videoUrl }) => videoUrl),
};

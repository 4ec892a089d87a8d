import { createSelector, weakMapMemoize } from 'reselect';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { openStudyGuide } from '@/model/studyGuide/joinWeek';
import type { AppState } from '@/store/appReducer';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getCollectionsWithSubjectsResource } from './collectionResources';
import { getSyllabiResource } from './syllabusResources';

export const getStudyGuideReportsResource = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper(
    'studyGuideReportsResource',
    { syllabusInterval },
    ({ studyGuideReportsResource }) => studyGuideReportsResource[syllabusInterval.displayName],
  ),
);

export const getStudyGuideReportsWithChapterTitleResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval) =>
    createResourceJoiner(
      'getStudyGuideReportsWithChapterTitleResourceSelector',
      { syllabusInterval },
      [getStudyGuideReportsResource(syllabusInterval), getSyllabiResource, getCollectionsWithSubjectsResource],
      (reports, syllabi, collectionsById) => openStudyGuide(reports, syllabi, collectionsById),
    ),
);

/** Whether the school has saved that an activity is done, and the app has yet to tell the student. */
export const isMarkAsDoneSuccessfullySaved = (
  { markActivityAsDoneRequestStatus: { success, activityId } }: AppState,
  id: string,
) => success && activityId === id;

/** Whether any activity is being marked as done: only one request for that is sent at a time. */
export const isMarkAsDoneUpdateInProgress = (state: AppState) => state.markActivityAsDoneRequestStatus.saving;

const getDoneActivityIds = createSelector([(state: AppState) => state.studyGuideReportsResource], (reports) => {
  const plans = Object.values(reports).flatMap(({ data = [] }) => data.map(({ studyPlan }) => studyPlan));
  const activities = plans.flatMap((plan) => Object.values(plan?.activitiesByWeekDay ?? {}).flat());
  return new Set(activities.filter(({ isMarkedAsDone }) => isMarkedAsDone).map(({ activityId }) => activityId));
});

export const isActivityMarkedAsDone = (state: AppState, activityId: string) =>
  getDoneActivityIds(state).has(activityId);

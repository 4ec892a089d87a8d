import { getIdInClass, type PlaceInClass } from '@/model/activities/classHomework';
import type { AppState } from '@/store/appReducer';

/** Where a class has the homework that is made of a draft, or gets it. */
export const getPlaceInClass = ({ openSchedules }: AppState, draftId: string, studentGroupId: string): PlaceInClass => {
  const idInClass = openSchedules[draftId]?.idsByClass[studentGroupId] ?? getIdInClass(draftId, studentGroupId);
  return { draftId, studentGroupId, idInClass };
};

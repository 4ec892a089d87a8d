import { getIdInClass, type PlaceInClass } from '@/model/activities/classHomework';
import type { AppState } from '@/store/appReducer';

/** Gives the ids of a draft, of a class, and of the homework that the class has, or will have, from the draft. */
export const getPlaceInClass = ({ openSchedules }: AppState, draftId: string, studentGroupId: string): PlaceInClass => {
  const idInClass = openSchedules[draftId]?.idsByClass[studentGroupId] ?? getIdInClass(draftId, studentGroupId);
  return { draftId, studentGroupId, idInClass };
};

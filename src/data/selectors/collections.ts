import { mapValues } from 'es-toolkit';
import { createSelector, weakMapMemoize } from 'reselect';
import { keyById } from '@/common/keyById';
import type { Collection } from '@/model/records/chapter';
import type { SubjectData } from '@/model/records/syllabus';
import { addSubject } from '@/model/subjects/chapterSubject';
import type { AppState } from '@/store/appReducer';
import { getCollections } from '@/store/collections/getCollections';

/** Works on one collection: if somebody pins a chapter, to keep it on the device, no other collection is made anew. */
export const addSubjectsTo = weakMapMemoize((collection: Collection, subjectsById: Record<string, SubjectData>) => ({
  ...collection,
  chapterDescriptions: collection.chapterDescriptions.map((description) => addSubject(subjectsById, description)),
}));

export const getDescriptionsById = weakMapMemoize(keyById);

/** All collections, with the subject of each chapter. */
export const getCollectionsWithSubjects = createSelector(
  [getCollections, (state: AppState) => state.subjects],
  (collections, subjectsById) => ({
    ...collections,
    objects: mapValues(collections.objects, (collection) => addSubjectsTo(collection, subjectsById)),
  }),
);

/** Keyed by chapter id; undefined while the collection is not loaded. */
export function getCollectionChapterDescriptionsByChapterId(
  state: AppState,
  { collectionId }: { collectionId: string },
) {
  const collection = getCollectionsWithSubjects(state).objects[collectionId];
  return collection && getDescriptionsById(collection.chapterDescriptions);
}

export const createCollectionChapterDescriptionsByChapterIdSelector = (collectionId: string) => (state: AppState) =>
  getCollectionChapterDescriptionsByChapterId(state, { collectionId });

export const getChapterDescriptionFromCollection = (
  state: AppState,
  { chapterId, collectionId }: { chapterId: string; collectionId: string },
) => getCollectionChapterDescriptionsByChapterId(state, { collectionId })?.[chapterId];

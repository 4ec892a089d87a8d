import { isEmptyObject, mapValues } from 'es-toolkit';
import { createSelector } from 'reselect';
import type { Collections } from './collectionSlices';

interface State {
  collections: Collections;
}

export const getCollections = ({ collections }: State) => collections;

export const getCollectionsWithPublishedChapterDescriptions = createSelector([getCollections], (collections) => {
  if (isEmptyObject(collections.objects)) return collections;
  const objects = mapValues(collections.objects, (collection) => ({
    ...collection,
    chapterDescriptions: collection.chapterDescriptions.filter(({ published }) => published),
  }));
  return { ...collections, objects };
});

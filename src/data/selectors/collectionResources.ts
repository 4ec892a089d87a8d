import { mapValues } from 'es-toolkit';
import { createSelector, weakMapMemoize } from 'reselect';
import type { BnccSkill } from '@/model/records/chapter';
import type { Collections } from '@/store/collections/collectionSlices';
import { getCollections } from '@/store/collections/getCollections';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import type { ResourceState, ResourceStatus } from '../resources/state/resourceState';
import { getAllBnccSkillsByIdResource } from './bnccSkills';
import { addSubjectsTo, getDescriptionsById } from './collections';
import { getSyllabusResourceSelector } from './syllabus';
import { getSubjectsResource } from './syllabusResources';

type CollectionWithSubjects = ReturnType<typeof addSubjectsTo>;

const addBnccSkillsTo = weakMapMemoize(
  (collection: CollectionWithSubjects, skillsById: Readonly<Record<string, BnccSkill>>) => ({
    ...collection,
    chapterDescriptions: collection.chapterDescriptions.map((description) => ({
      ...description,
      bnccSkills: description.bnccSkillIds.flatMap((id) => skillsById[id] ?? []),
    })),
  }),
);

function getStatus({ error, fetched, loading }: Collections): ResourceStatus {
  if (fetched) return loading ? 'refreshing' : 'success';
  if (error) return 'transient_error';
  return loading ? 'pending' : 'initial';
}

const getCollectionsResource = createResourceWrapper(
  'collectionsResource',
  {},
  createSelector(
    [getCollections],
    (collections): ResourceState<Collections['objects']> => ({
      status: getStatus(collections),
      data: collections.objects,
      lastUpdated: collections.lastUpdated ?? undefined,
      lastFailedAt: collections.lastFailedAt,
    }),
  ),
);

export const getCollectionsWithSubjectsResource = createResourceJoiner(
  'getCollectionsWithSubjectsResource',
  {},
  [getCollectionsResource, getSubjectsResource],
  (collections, subjectsById) => mapValues(collections, (collection) => addSubjectsTo(collection, subjectsById)),
);

const getCollectionsWithBnccSkillsResource = createResourceJoiner(
  'getCollectionsWithBnccSkillsResource',
  {},
  [getCollectionsWithSubjectsResource, getAllBnccSkillsByIdResource],
  (collections, skillsById) => mapValues(collections, (collection) => addBnccSkillsTo(collection, skillsById)),
);

export const getCollectionWithSubjectsResourceSelector = weakMapMemoize((collectionId: string) =>
  createResourceJoiner(
    'getCollectionWithSubjectsResource',
    { collectionId },
    [getCollectionsWithSubjectsResource],
    (collections) => collections[collectionId],
  ),
);

export const getCollectionWithBnccSkillsResourceSelector = weakMapMemoize((collectionId: string) =>
  createResourceJoiner(
    'getCollectionWithBnccSkillsResource',
    { collectionId },
    [getCollectionsWithBnccSkillsResource],
    (collections) => collections[collectionId],
  ),
);

export const getSyllabusCollectionWithBnccSkillsResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSyllabusCollectionWithBnccSkillsResource',
    { syllabusId },
    [getCollectionsWithBnccSkillsResource, getSyllabusResourceSelector(syllabusId)],
    (collections, syllabus) => {
      if (!syllabus) throw new Error(`Can't get syllabus collection: syllabus ${syllabusId} not in state`);
      return collections[syllabus.collectionId];
    },
  ),
);

export const getCollectionChapterDescriptionsByChapterIdResourceSelector = weakMapMemoize((collectionId: string) =>
  createResourceJoiner(
    'getCollectionChapterDescriptionsByChapterIdResource',
    { collectionId },
    [getCollectionWithSubjectsResourceSelector(collectionId)],
    (collection) => collection && getDescriptionsById(collection.chapterDescriptions),
  ),
);

export const getCollectionChapterDescriptionsWithBnccSkillsByChapterIdResourceSelector = weakMapMemoize(
  (collectionId: string) =>
    createResourceJoiner(
      'getCollectionChapterDescriptionsWithBnccSkillsByChapterIdResource',
      { collectionId },
      [getCollectionWithBnccSkillsResourceSelector(collectionId)],
      (collection) => collection && getDescriptionsById(collection.chapterDescriptions),
    ),
);

export const getOrderedCollectionIdsResource = createResourceWrapper(
  'orderedCollectionIdsResource',
  {},
  (state) => state.orderedCollectionIdsResource,
);

/** The newest collection comes first: a chapter that several collections have is opened from the newest of them. */
export const getOfficialCollectionsWithPublishedChapterIds = createResourceJoiner(
  'getOfficialCollectionsWithPublishedChapterIds',
  {},
  [getOrderedCollectionIdsResource, getCollectionsResource],
  (orderedIds, collections) =>
    [...orderedIds].reverse().flatMap((orderedId) => {
      const collection = collections[orderedId];
      if (!collection) return [];
      const { id, year, displayName, chapterDescriptions } = collection;
      const published = chapterDescriptions.filter((description) => description.published);
      return { collectionId: id, year, displayName, chapterIds: published.map((description) => description.id) };
    }),
);

import { createSelector } from 'reselect';
import { keyById } from '@/common/keyById';
import { areListsShallowEqual } from '@/common/utils';
import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { getTagsResource } from '@/data/selectors/tags';
import { getAllCollectionIdsFromSyllabi } from '@/model/syllabi/filters';
import type { AppState } from '@/store/appReducer';
import { useAppSelector } from '@/store/hooks';

/** What `ResourceDependency` waits for on a screen with cards of activities. */
export const useActivityResources = () => ({
  members: useAppSelector(getAllTeachersAndCoordinatorsResource),
  studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
  syllabi: useAppSelector(getSyllabiWithSubjectsResource),
  tags: useAppSelector(getTagsResource),
});

const getSyllabi = (state: AppState) => getSyllabiWithSubjectsResource(state).data;

const getDescriptionsOfCollections = createSelector(
  [(state: AppState) => state, getSyllabi],
  (state, syllabi = []) =>
    getAllCollectionIdsFromSyllabi(syllabi).map((collectionId) =>
      getCollectionChapterDescriptionsByChapterId(state, { collectionId }),
    ),
  { memoizeOptions: { resultEqualityCheck: areListsShallowEqual } },
);

const getActivityRecords = createSelector(
  [
    (state: AppState) => getAllTeachersAndCoordinatorsResource(state).data,
    (state: AppState) => getOrganizationStudentGroupsResource(state).data,
    getSyllabi,
    (state: AppState) => getTagsResource(state).data,
    getDescriptionsOfCollections,
  ],
  (membersById = {}, studentGroupsById = {}, syllabi = [], tagsById = {}, descriptionsOfCollections) => ({
    membersById,
    studentGroupsById,
    syllabiById: keyById(syllabi),
    tagsById,
    /** For each collection its chapter descriptions, keyed by chapter id; undefined while it is not loaded. */
    descriptionsOfCollections,
  }),
);

/** What activities only name by their ids. All cards of a list share it. */
export const useActivityRecords = () => useAppSelector(getActivityRecords);

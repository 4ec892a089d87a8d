/*
 * Looks up the descriptions of an activity's chapters in its collection, and gives the same array
 * again while both the descriptions object and the array of ids stay the same objects.
 */
import { weakMapMemoize } from 'reselect';
import type { Activity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';
import type { AppState } from '@/store/appReducer';
import { getCollectionChapterDescriptionsByChapterId } from './collections';

type DescriptionsById = ReturnType<typeof getCollectionChapterDescriptionsByChapterId>;

/**
 * An id without a description adds nothing, so the result may be shorter than the ids: of a, b and
 * c with b unknown, two descriptions remain, and positions no longer match.
 */
const pickDescriptions = weakMapMemoize((descriptionsById: DescriptionsById, chapterIds: string[]) =>
  chapterIds.flatMap((id) => descriptionsById?.[id] ?? []),
);

/** In the activity's order; empty while the collection is not loaded. */
export const getActivityChapterDescriptions = (
  state: AppState,
  { collectionId }: Pick<Syllabus, 'collectionId'>,
  { chapterIds }: Pick<Activity, 'chapterIds'>,
) => pickDescriptions(getCollectionChapterDescriptionsByChapterId(state, { collectionId }), chapterIds);

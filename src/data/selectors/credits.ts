import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** Who made the chapters of a syllabus. The store keeps one list for each syllabus. */
export const getCollectionCreditsResourceSelector = weakMapMemoize((syllabusId: string, creditIds: readonly string[]) =>
  createResourceWrapper(
    'collectionCreditsResource',
    { syllabusId, creditIds: [...creditIds] },
    (state) => state.collectionCreditsResource[syllabusId],
  ),
);

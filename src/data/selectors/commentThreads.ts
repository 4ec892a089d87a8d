import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** The comment threads of all materials and announcements of a syllabus, each with its latest comments only. */
export const getCommentThreadsMetadataBySyllabusIdResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceWrapper(
    'commentThreadsMetadataBySyllabusIdResource',
    { syllabusId },
    (state) => state.commentThreadsMetadataBySyllabusId[syllabusId],
  ),
);

/** All comments on one material or announcement, in one thread for each class. */
export const getCommentThreadsByResourceIdResourceSelector = weakMapMemoize(
  (syllabusId: string, commentThreadsResourceId: string) =>
    createResourceWrapper(
      'commentThreadsByResourceIdResource',
      { commentThreadsResourceId, syllabusId },
      (state) => state.commentThreadsByResourceId[commentThreadsResourceId],
    ),
);

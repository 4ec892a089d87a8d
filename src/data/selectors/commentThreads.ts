import { weakMapMemoize } from 'reselect';
import { createResourceWrapper } from '../resources/createResourceWrapper';

/** The threads of all that a syllabus has to comment on, each with its latest comments. */
export const getCommentThreadsMetadataBySyllabusIdResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceWrapper(
    'commentThreadsMetadataBySyllabusIdResource',
    { syllabusId },
    (state) => state.commentThreadsMetadataBySyllabusId[syllabusId],
  ),
);

/** The threads of one commented material, one for each class, whole. */
export const getCommentThreadsByResourceIdResourceSelector = weakMapMemoize(
  (syllabusId: string, commentThreadsResourceId: string) =>
    createResourceWrapper(
      'commentThreadsByResourceIdResource',
      { commentThreadsResourceId, syllabusId },
      (state) => state.commentThreadsByResourceId[commentThreadsResourceId],
    ),
);

import { countBy } from 'es-toolkit';
import { createSelector, weakMapMemoize } from 'reselect';
import { isMyAnswer } from '@/model/answers/chapterAnswerHelpers';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import type { Chapter } from '@/model/models/Chapter';
import type { AppState } from '@/store/appReducer';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getChapterFromVersionOrCollection } from './chapters';
import { getChapterDescriptionFromCollection } from './collections';

type ChapterOrPlace = { chapter: Chapter } | Parameters<typeof getChapterFromVersionOrCollection>[1];

const findChapter = (state: AppState, props: ChapterOrPlace) =>
  'chapter' in props ? props.chapter : getChapterFromVersionOrCollection(state, props);

/** Whether a student may practise with the chapter's exercises. */
export function getCanAnswerExercisesPrivately(state: AppState, props: ChapterOrPlace): boolean {
  const chapter = state.user.isStudent() ? findChapter(state, props) : undefined;
  return (
    chapter !== undefined &&
    isFeatureEnabled(
      state,
      'chapter-exercises-practice',
      ({ subject_ids: subjectIds }) => !subjectIds || subjectIds.includes(chapter.subject?.id ?? ''),
    )
  );
}

/** Whether teachers may answer the chapter's exercises for their colleagues to read. */
export const getCanAnswerExercisesPublicly = (state: AppState, props: ChapterOrPlace): boolean =>
  state.user.isTeacherOrCoordinator() && findChapter(state, props)?.collectionId === continuingEducationCollectionId;

/** The answers that teachers share with their colleagues. The store keeps one list for each chapter. */
export const getSharedChapterAnswersResourceSelector = weakMapMemoize(
  (chapterId: string, collectionId: string, includeAnswersFromOtherOrgs: boolean) =>
    createResourceWrapper(
      'sharedChapterAnswersResource',
      { chapterId, collectionId, includeAnswersFromOtherOrgs },
      (state) => state.sharedChapterAnswersResource[chapterId],
    ),
);

/** In optional subjects teachers of all schools read each other's answers. */
export const areAnswersSharedAmongOrganizations = (state: AppState, chapterId: string): boolean =>
  getChapterDescriptionFromCollection(state, { chapterId, collectionId: continuingEducationCollectionId })?.subject
    ?.knowledgeArea === 'Eletiva';

/** What teachers answered to a chapter of the book for teachers, which alone has such answers. */
export const getTeachersAnswersResource = (state: AppState, chapterId: string) =>
  getSharedChapterAnswersResourceSelector(
    chapterId,
    continuingEducationCollectionId,
    areAnswersSharedAmongOrganizations(state, chapterId),
  )(state);

/** Counts the final answers to each exercise: other teachers' come from the school, the user's own from the device. */
export const getAnswerCountByExerciseIdSelector = createSelector(
  [
    (state: AppState, chapterId: string) => state.sharedChapterAnswersResource[chapterId]?.data,
    (state: AppState) => state.chapterAnswers,
    (state: AppState) => state.user,
  ],
  (shared = [], own, user): Record<string, number> =>
    countBy(
      [...own, ...shared.filter((answer) => !isMyAnswer(answer, user))].filter(({ isFinal }) => isFinal),
      ({ exerciseId }) => exerciseId,
    ),
);

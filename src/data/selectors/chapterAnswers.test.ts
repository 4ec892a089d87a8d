/*
 * Checks who may answer a chapter's exercises, privately or for colleagues, and how the answers
 * are counted. Each case builds a small state with makeState and calls the selectors on it
 * directly, without a store.
 */
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import type { Chapter } from '@/model/models/Chapter';
import type { AnswerFields } from '@/model/records/answer';
import type { AppState } from '@/store/appReducer';
import { makeUser } from '@/store/fixtures';
import {
  getAnswerCountByExerciseIdSelector,
  getCanAnswerExercisesPrivately,
  getCanAnswerExercisesPublicly,
} from './chapterAnswers';

/**
 * The fields come last in the state, so a test can replace the empty answers. The flags belong to
 * the practice feature, which is listed for this one member.
 */
const makeState = (role: 'student' | 'teacher' | 'coordinator', fields: object = {}, flags?: object) => {
  const user = makeUser({ membershipId: 'me', roles: [role] });
  const featuresByMembershipId = { me: [{ name: 'chapter-exercises-practice', flags }] };
  return {
    user,
    features: { featuresByMembershipId },
    chapterAnswers: [],
    sharedChapterAnswersResource: {},
    ...fields,
  } as unknown as AppState;
};
const chapter = { collectionId: 'k', subject: { id: 'matematica' } } as Chapter;

// A missing list of subjects allows every subject, while an empty list allows none.
it.each([
  [undefined, true],
  [{}, true],
  [{ min_app_version: '0.0.1' }, true],
  [{ subject_ids: ['matematica'] }, true],
  [{ subject_ids: ['artes'] }, false],
  [{ subject_ids: [] }, false],
])('lets students practise under the options %j: %s', (flags, expected) => {
  expect(getCanAnswerExercisesPrivately(makeState('student', {}, flags), { chapter })).toBe(expected);
  expect(getCanAnswerExercisesPrivately(makeState('teacher', {}, flags), { chapter })).toBe(false);
});

// Role and collection must both fit: the coordinator fails in another collection, and the student
// fails even in the right one.
it('lets teachers share their answers in continuing education alone', () => {
  const course = { ...chapter, collectionId: continuingEducationCollectionId } as Chapter;
  const may = (role: 'student' | 'coordinator', one: Chapter) =>
    getCanAnswerExercisesPublicly(makeState(role), { chapter: one });
  expect([may('coordinator', course), may('coordinator', chapter), may('student', course)]).toEqual([
    true,
    false,
    false,
  ]);
});

// The user's final answer to a is in both sources, and the shared copy is dropped. With one
// colleague's final answers to a and b that makes 2 and 1; the two answers that are not final add
// nothing.
it('counts the final answers of an exercise, one’s own once', () => {
  const answer = (memberId: string, exerciseId: string, isFinal = true) =>
    ({ memberId, exerciseId, isFinal }) as AnswerFields;
  const chapterAnswers = [answer('me', 'a'), answer('me', 'b', false)];
  const data = [answer('me', 'a'), answer('ana', 'a'), answer('ana', 'b'), answer('rui', 'b', false)];
  const count = (fields: object) => getAnswerCountByExerciseIdSelector(makeState('teacher', fields), 'c');
  // Without shared answers, b has no key at all instead of a zero.
  expect(count({ chapterAnswers })).toEqual({ a: 1 });
  expect(count({ chapterAnswers, sharedChapterAnswersResource: { c: { data } } })).toEqual({ a: 2, b: 1 });
});

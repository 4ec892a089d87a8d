import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ChapterAnswer } from '@/model/records/answer';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import type { AppState } from '@/store/appReducer';
import { fetchOf, makeUser, play } from '@/store/fixtures';
import {
  chapterAnswersByExerciseIdSelector,
  createPossiblyAuthorialExerciseResourceSelector,
  getMineSyllabusAuthorialExercisesResourceSelector,
  getSyllabusAuthorialExercisesResourceSelector,
  getSyllabusExerciseDescriptionsWithAuthorialsResourceSelector,
} from './exercises';

const syllabus = makeSyllabus({ collectionId: 'k', periods: [{ chapterPlans: [{ chapterId: 'c' }] }] });
const write = (exerciseId: string, chapterId?: string, authorKey = 'rui') =>
  ExerciseV2.load({
    exerciseId,
    authorKey,
    isAuthorial: true,
    chapterAssociations: chapterId ? [{ chapterId, collectionId: 'k' }] : [],
  });
const state: AppState = {
  ...play([
    { type: 'LOGIN_SUCCESS', data: makeUser({ userKey: 'ana' }) },
    ...fetchOf('authorialExercisesResource', { syllabus }).done([
      write('planned', 'c'),
      write('elsewhere', 'x'),
      write('loose'),
      write('mine', 'c', 'ana'),
    ]),
    ...fetchOf('exerciseDescriptionsResource', { syllabus }).done([]),
    ...fetchOf('exerciseResource', { exerciseId: 'planned' }).done(
      ExerciseV2.load({ exerciseId: 'planned', isAuthorial: true }),
    ),
    ...fetchOf('exerciseResource', { exerciseId: 'book' }).done(ExerciseV2.load({ exerciseId: 'book' })),
  ]),
  connectionStatus: { isOnline: true },
};
const idsOf = (exercises?: { exerciseId: string }[]) => exercises?.map(({ exerciseId }) => exerciseId);

test("what teachers wrote is listed for the syllabus's chapters, or in full with extra ones", () => {
  expect(idsOf(getSyllabusAuthorialExercisesResourceSelector(syllabus)(state).data)).toEqual(['planned', 'mine']);
  expect(idsOf(getMineSyllabusAuthorialExercisesResourceSelector(syllabus)(state).data)).toEqual(['mine']);
  const all = getSyllabusExerciseDescriptionsWithAuthorialsResourceSelector(syllabus, [])(state).data;
  expect(all?.map(({ exerciseId, chapterId }) => [exerciseId, chapterId])).toEqual([
    ['planned', 'c'],
    ['elsewhere', 'x'],
    ['loose', null],
    ['mine', 'c'],
  ]);
});

test("a teacher's exercise comes in the teacher's version", () => {
  const read = (id: string) => createPossiblyAuthorialExerciseResourceSelector(syllabus, id)(state).data;
  expect([read('planned')?.authorKey, read('book')?.authorKey]).toEqual(['rui', null]);
});

test('answers that wait for their deletion are gone for the reader', () => {
  const answer = (activityId: string, exerciseId: string, needsDelete = false): ChapterAnswer => ({
    activityId,
    exerciseId,
    questionId: null,
    memberId: 'ana',
    photoURIs: [],
    attachments: [],
    recordedAt: null,
    syncStatus: { needsCreate: false, needsDelete },
  });
  const chapterAnswers = [answer('c', 'one'), answer('c', 'one', true), answer('d', 'two')];
  const read = (chapterId: string) => chapterAnswersByExerciseIdSelector({ ...state, chapterAnswers }, chapterId);
  expect(read('c')).toEqual({ one: [chapterAnswers[0]] });
  expect(read('x')).toEqual({});
});

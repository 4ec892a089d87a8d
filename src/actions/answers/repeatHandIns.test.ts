import { mapValues } from 'es-toolkit';
import { makeActivity, makeAnswer } from '@/model/activities/fixtures';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';
import { createTestStore, fetchOf, makeUser } from '@/store/fixtures';
import { repeatHandIns } from './repeatHandIns';

test('an activity that is missing in the lists is handed in again only once the whole year has come', async () => {
  const sent: string[] = [];
  device.school(({ method, url }) => {
    if (method === 'POST') sent.push(url.replace(/.*\/platform/, ''));
    return Response.json({ results: [], _embedded: {} });
  });
  const { dispatch } = createTestStore();
  const interval = makeInterval();
  const params = { syllabusInterval: interval };
  const submission = {
    activityId: 'old',
    memberId: 'ana',
    isFinalSubmission: true,
    submittedAnswersByExerciseId: {
      one: [makeAnswer('one', { activityId: 'old', memberId: 'ana', textAnswer: 'Sim' })],
    },
    uploadedURIs: {},
  };
  const answer = { activityId: 'old', exerciseId: 'one', memberId: 'ana', textAnswer: 'Sim' };
  for (const action of [
    { type: 'LOGIN_SUCCESS', data: makeUser() } as const,
    { type: 'SELECT_SYLLABUS_INTERVAL', interval } as const,
    ...fetchOf('syllabiResource', {}).done([makeSyllabus()]),
    ...fetchOf('studentActivitiesResource', params).done([]),
    { type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false } as const,
    { type: 'ANSWERS_SUBMIT_REQUESTED', ...submission } as const,
    { type: 'ANSWERS_SUBMIT_SUCCESS', ...submission, isForGood: false } as const,
    { type: 'WRITE_CHANGED', place: 'old', write: { lost: 'earlier', isOver: true } } as const,
  ]) {
    dispatch(action);
  }
  await dispatch(repeatHandIns());
  expect(sent).toEqual([]);
  for (const action of fetchOf('studentYearResource', params).done(true)) dispatch(action);
  await dispatch(repeatHandIns());
  expect(sent).toEqual([expect.stringMatching('/homeworks/old/answers')]);
});

test('two homeworks that late requests have undone get their own answers again, without what was written since', async () => {
  const ids = ['a', 'b'];
  const results = ids.map((id) => activitiesAdapter.serialize(makeActivity({ id, exerciseIds: [`${id}1`, `${id}2`] })));
  const fields = { question_id: null, member_id: 'ana', text_answer: 'Antes', photo_uris: [], is_final: true };
  const answers = Object.fromEntries(
    ids.map((id) => [id, [1, 2].map((n) => ({ ...fields, exercise_id: `${id}${n}` }))]),
  );
  const sent: Record<string, object> = {};
  device.school(async (request) => {
    const id = /homeworks\/(.+)\/answers/.exec(request.url)?.[1];
    if (id) sent[id] = mapValues((await request.json()).answers, ([{ text_answer }]) => text_answer);
    return Response.json({ results, _embedded: { answers } });
  });
  const { dispatch } = createTestStore();
  const interval = makeInterval();
  dispatch({ type: 'LOGIN_SUCCESS', data: makeUser() });
  dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval });
  for (const action of fetchOf('studentActivitiesResource', { syllabusInterval: interval }).done([])) dispatch(action);
  for (const activityId of ids) {
    for (const textAnswer of ['Antes', 'Sim']) {
      const answer = { activityId, exerciseId: `${activityId}1`, memberId: 'ana', textAnswer };
      const submittedAnswersByExerciseId = { [answer.exerciseId]: [makeAnswer(answer.exerciseId, answer)] };
      const submission = { activityId, memberId: 'ana', isFinalSubmission: true, uploadedURIs: {} };
      dispatch({ type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false });
      dispatch({ type: 'ANSWERS_SUBMIT_REQUESTED', ...submission, submittedAnswersByExerciseId });
      dispatch({ type: 'ANSWERS_SUBMIT_SUCCESS', ...submission, submittedAnswersByExerciseId, isForGood: false });
    }
    const since = { activityId, exerciseId: `${activityId}2`, memberId: 'ana', textAnswer: 'Depois' };
    dispatch({ type: 'NEW_ANSWER_FOR_ACTIVITY', answer: since, isCleared: false });
    dispatch({ type: 'WRITE_CHANGED', place: activityId, write: { lost: 'earlier', isOver: true } });
  }
  await dispatch(repeatHandIns());
  expect(sent).toEqual({ a: { a1: 'Sim', a2: 'Antes' }, b: { b1: 'Sim', b2: 'Antes' } });
});

import { makeAnswer } from '@/model/activities/fixtures';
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

import { range, sum } from 'es-toolkit';
import { flushPromises } from '@/common/promiseUtils';
import { makeActivity, makeAnswer } from '@/model/activities/fixtures';
import type { ActivityReport } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { makeInterval } from '@/model/syllabi/fixtures';
import * as files from '@/platform/files/files';
import type { AppAction } from '../actionTable';
import { fetchOf, makeUser } from '../fixtures';
import { setStoredUserTagsAndTagKinds } from './storedUser';
import { leaveApp, readFiles, startApp } from './testing/killApp';
import { essay } from './testing/workOnEveryPath';

jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

afterEach(() => files.remove(files.folders.documents));

/**
 * Starts the app, runs the actions, and starts it again. Gives the restored state, and how many letters the files had
 * before and after the second start.
 */
async function playAndRestart(actions: AppAction[]) {
  await setStoredUserTagsAndTagKinds(makeUser(), [], []);
  const { dispatch } = await startApp();
  for (const action of actions) dispatch(action);
  await leaveApp();
  const countLetters = () => sum(Array.from(readFiles().values(), ({ length }) => length));
  const before = countLetters();
  const { getState } = await startApp();
  jest.advanceTimersByTime(1000);
  await flushPromises();
  return { state: getState(), before, after: countLetters() };
}

const feedbackOn = (homeworkId: string): ExerciseAnswerFeedback => ({
  ...{ homeworkId, exerciseId: 'one', questionId: 'q', studentId: 'ana', comment: essay },
  ...{ published: true, needsSync: false, isSyncing: false },
});

test('of a student’s school years a start brings this one and the last back, and what was never sent', async () => {
  const years = ['2021', '2022', '2023', '2024 A', '2024 B'];
  const fetchYear = (displayName: string) => {
    const list = Object.assign([makeActivity({ id: displayName })], {
      embedded: {
        answers: [makeAnswer('one', { activityId: displayName, textAnswer: essay, isFinal: true })],
        feedbacks: [feedbackOn(displayName)],
        handedInActivityIds: [displayName],
      },
    });
    return fetchOf('studentActivitiesResource', { syllabusInterval: makeInterval({ displayName }) }).done(list);
  };
  const unsent = { activityId: '2021', exerciseId: 'two', questionId: null, memberId: 'ana', textAnswer: 'Sim' };
  const { state, before, after } = await playAndRestart([
    ...years.flatMap(fetchYear),
    { type: 'NEW_ANSWER_FOR_ACTIVITY', answer: unsent, isCleared: false },
  ]);
  const lastYears = years.slice(2);
  expect(Object.keys(state.studentActivitiesResource).sort()).toEqual(lastYears);
  expect(Object.keys(state.homeworkFeedbacks).sort()).toEqual(['2021', ...lastYears]);
  expect(Object.keys(state.answers).sort()).toEqual(['2021', ...lastYears]);
  expect(state.localActivityAnswers['2021']?.ana?.two).toMatchObject([{ textAnswer: 'Sim' }]);
  expect(after).toBeLessThan(before - essay.length);
});

test('of a teacher’s corrections a start brings those of the latest reports back, and what is not saved', async () => {
  const fetchReport = (id: string): AppAction[] => [
    {
      type: 'ACTIVITY_REPORT_FETCH_SUCCESS',
      activity: makeActivity({ id }),
      activityReport: { assignedStudentsByDeliveryInfo: {} } as ActivityReport,
    },
    { type: 'ANSWERS_FETCH_SUCCESS', answers: [makeAnswer('one', { activityId: id })] },
    { type: 'FEEDBACK_FETCH_SUCCESS', feedbacks: [feedbackOn(id)] },
  ];
  const ids = range(200).map((place) => `report-${place}`);
  const { state, before, after } = await playAndRestart([
    {
      type: 'NEW_HOMEWORK_FEEDBACK',
      feedbackCore: {
        homeworkId: 'unsaved',
        exerciseId: 'one',
        questionId: 'q',
        studentId: 'bia',
        comment: 'Muito bem',
      },
    },
    ...ids.flatMap(fetchReport),
  ]);
  expect(Object.keys(state.homeworkFeedbacks)).toEqual(['unsaved', ...ids.slice(-20)]);
  expect(after).toBeLessThan(before / 5);
});

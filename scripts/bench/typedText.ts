import { createStore } from 'redux';
import { makeAnswer } from '@/model/activities/fixtures';
import { User } from '@/model/models/User';
import { appReducer } from '@/store/appReducer';
import { createPersistence } from '@/store/persistence/createPersistence';
import { saveNow } from '@/store/persistence/saveNow';
import * as files from '../../src/platform/files/files';

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);
const textAnswer = 'Porque o denominador diz em quantas partes o inteiro foi dividido. '.repeat(2);

/** In ms. */
async function timeOf(work: () => unknown): Promise<number> {
  const from = performance.now();
  await work();
  return performance.now() - from;
}

export const name = 'Keeping one typed text in a year of 8,000 answers, on the device too, beside writing them all out';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const initial = { ...appReducer(undefined, { type: 'PRIME_STATE' }), user: User.load({ membershipId: 'ana' }) };
  const { dispatch, getState, subscribe } = createStore(appReducer, initial);
  createPersistence(initial, async ({ valueToWrite }) => valueToWrite).watch({ getState, subscribe }, initial);
  const save = () => saveNow(dispatch as never, getState);
  const answers = numbers(8000).map((id) => {
    const place = { activityId: `activity-${id % 400}`, questionId: `a-b-c-d-${id}` };
    return makeAnswer(String(id), { ...place, textAnswer, recordedAt: new Date(2024, 5, 1) });
  });
  dispatch({ type: 'ANSWERS_FETCH_SUCCESS', answers });
  await save();

  const question = { activityId: 'activity-7', exerciseId: '7', questionId: 'a-b-c-d-7' };
  const write = (text: string) => () => {
    const answer = { ...question, memberId: 'ana', photoURIs: [], attachments: [], textAnswer: text };
    dispatch({ type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false });
    return save();
  };
  // Both take turns, and the shortest time of each counts: others use the machine, too.
  const runs: [written: number, kept: number][] = [];
  for (const letter of numbers(20)) {
    runs.push([await timeOf(() => JSON.stringify(getState().answers)), await timeOf(write(textAnswer.slice(letter)))]);
  }
  const kept = await createPersistence(initial, async () => undefined).readBack();
  const text = kept.localActivityAnswers['activity-7']?.ana?.['7']?.[0]?.textAnswer;
  if (text !== textAnswer.slice(19)) throw new Error(`The device has kept "${text}"`);
  await files.remove(files.folders.documents);
  await files.remove(files.folders.cache);
  const [beside = 0, measured = 0] = [0, 1].map((index) => Math.min(...runs.map((times) => times[index] ?? 0)));
  return { measured, beside, limit: 0.2 };
}

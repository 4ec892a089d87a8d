import { makeActivity, makeAnswer } from '@/model/activities/fixtures';
import { appReducer } from '@/store/appReducer';
import { createPersistence } from '@/store/persistence/createPersistence';
import { storageFactory } from '@/store/persistence/storages';
import { toText } from '@/store/persistence/storedText';
import * as files from '../../src/platform/files/files';

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

/** A diligent student's year: 400 activities with 20 answers each. */
function makeTexts() {
  const date = new Date(2024, 5, 1);
  const activities = numbers(400).map((id) =>
    makeActivity({ id: `activity-${id}`, startDate: date, endDate: date, exerciseIds: numbers(20).map(String) }),
  );
  const answersOf = (activityId: string) =>
    numbers(20).map((exerciseId) => {
      const textAnswer = 'Porque o denominador diz em quantas partes o inteiro foi dividido. '.repeat(2);
      return [exerciseId, [makeAnswer(String(exerciseId), { activityId, recordedAt: date, textAnswer })]];
    });
  return {
    answers: toText(Object.fromEntries(activities.map(({ id }) => [id, { ana: Object.fromEntries(answersOf(id)) }]))),
    studentActivitiesResource: toText({ 2024: { status: 'success', data: activities } }),
  };
}

/** In ms. */
async function timeOf(work: () => unknown): Promise<number> {
  const from = process.hrtime.bigint();
  await work();
  return Number(process.hrtime.bigint() - from) / 1e6;
}

export const name = 'Reading back a state of 400 activities and 8,000 answers, beside parsing alone';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const texts = makeTexts();
  await storageFactory('data').setItem('answers', texts.answers);
  await storageFactory('cache').setItem('studentActivitiesResource', texts.studentActivitiesResource);
  const initial = appReducer(undefined, { type: 'PRIME_STATE' });
  const parse = () => Object.values(texts).map((text) => JSON.parse(text));
  const readBack = () => createPersistence(initial, async ({ valueToWrite }) => valueToWrite).readBack();

  // Both take turns, and the shortest time of each counts: others use the machine, too.
  const runs: [parsed: number, restored: number][] = [];
  for (const _ of numbers(20)) runs.push([await timeOf(parse), await timeOf(readBack)]);
  await files.remove(files.folders.documents);
  await files.remove(files.folders.cache);
  const [beside, measured] = [0, 1].map((index) => Math.min(...runs.map((times) => times[index] ?? 0)));
  return { measured: measured ?? 0, beside: beside ?? 0, limit: 4 };
}

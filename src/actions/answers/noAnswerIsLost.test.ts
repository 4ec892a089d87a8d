import {
  answer,
  type Content,
  createChapter,
  createExam,
  driveFile,
  type Notebook,
  openDevices,
  photo,
  type Question,
  questions,
  sendAll,
  tell,
  tellHeld,
} from '@/actions/testing/notebooks';
import { openLine } from '@/actions/testing/openLine';
import { device as pretendDevice } from '@/platform/pretend/pretend';
import { cleanPreviousChapterAnswer, markChapterAnswerAsFinal } from './answers';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

// A run that lost an answer is played again with its seed in ANSWER_SEED and ANSWER_RUNS=1.
const runs = Number(process.env.ANSWER_RUNS ?? 300);
const firstSeed = Number(process.env.ANSWER_SEED ?? Date.now() % 1_000_000);
const stepsInRun = 100;

/** Numbers from 0 to 1, the same for the same seed. */
function createRandom(seed: number) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

pretendDevice.os = 'ios';
const line = openLine();

/** Plays one run. Gives what the school did not have when everything had been sent. */
async function play(seed: number, notebook: Notebook): Promise<string[]> {
  const random = createRandom(seed);
  const below = (count: number) => Math.floor(random() * count);
  const pick = <T>(list: readonly T[]): T => list[below(list.length)] as T;

  line.repair();
  line.setOnline(true);
  let [active, other] = await openDevices(line);
  await notebook.open(active);

  let isOnline = true;
  const setOnline = (to: boolean) => {
    isOnline = to;
    line.setOnline(to);
    for (const { store } of [active, other]) store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
  };

  const given = new Map<Question, { content: Content; isFinal?: boolean }>();
  const contentOf = (question: Question) => given.get(question)?.content ?? answer({});
  const write = (question: Question, fields: Partial<Content>) => {
    const content = answer(fields);
    given.set(question, { content });
    notebook.write(active, question, content);
  };

  const problems: string[] = [];
  const sendEverything = async () => {
    line.repair();
    setOnline(true);
    await sendAll(line, notebook, active);
    if ([active, other].some(notebook.isWaiting)) problems.push('a device has something waiting');
  };
  const compare = () => {
    for (const question of questions) {
      const { content, isFinal } = given.get(question) ?? { content: answer({}) };
      const [gave, held] = [tell(content, isFinal), tellHeld(line, notebook, question)];
      if (gave !== held) problems.push(`${question.questionId}: the student gave "${gave}", the school has "${held}"`);
    }
  };

  type Steps = Record<string, [weight: number, step: (question: Question) => unknown]>;
  const ofStudent: Steps = {
    type: [30, (question) => write(question, { textAnswer: `${contentOf(question).textAnswer ?? ''}${below(10)}` })],
    answerAnew: [8, (question) => write(question, { textAnswer: `outra ${below(1000)}` })],
    clear: [6, (question) => write(question, { textAnswer: pick(['', null]) })],
    choose: [8, (question) => write(question, { choiceId: pick(['A', 'B', 'C']) })],
    addPhoto: [
      5,
      (question) => write(question, { photoURIs: [...contentOf(question).photoURIs, photo(`${below(1e6)}.jpg`)] }),
    ],
    attach: [3, (question) => write(question, { attachments: [driveFile(`arquivo ${below(1000)}`)] })],
    // Once all that was given here has been sent; the other device asks for it when it opens.
    takeOtherDevice: [
      4,
      async () => {
        await sendEverything();
        compare();
        await notebook.open(other);
        [active, other] = [other, active];
      },
    ],
  };
  const inChapters: Steps = {
    remove: [
      4,
      (question) => {
        given.delete(question);
        active.store.dispatch(cleanPreviousChapterAnswer({ activityId: notebook.id, ...question }));
      },
    ],
    finish: [
      4,
      (question) => {
        given.set(question, { content: contentOf(question), isFinal: true });
        active.store.dispatch(markChapterAnswerAsFinal({ activityId: notebook.id, ...question }));
      },
    ],
  };
  const ofApp: Steps = {
    sync: [14, () => void notebook.sync(active)],
    refresh: [5, () => void notebook.refresh(active)],
    wait: [12, () => line.wait(below(pick([10_000, 200_000])))],
    restart: [
      4,
      async () => {
        // Long enough for the last save.
        await line.wait(1000);
        line.kill();
        await active.restart({ isMoved: pick([true, false]) });
        setOnline(isOnline);
      },
    ],
  };
  const ofLine: Steps = {
    goOnOrOffline: [5, () => setOnline(!isOnline)],
    slowRequest: [3, () => line.fault({ kind: 'slow request', ms: below(600_000) })],
    lateWork: [3, () => line.fault({ kind: 'late work', ms: below(115_000), isSilent: pick([true, false]) })],
    slowReply: [3, () => line.fault({ kind: 'slow reply', ms: below(40_000) })],
    lostReply: [3, () => line.fault({ kind: 'lost reply' })],
  };
  const steps = { ...ofStudent, ...(notebook.id === 'chapter' && inChapters), ...ofApp, ...ofLine };
  const lots = Object.values(steps).flatMap(([weight, step]) => Array<typeof step>(weight).fill(step));

  for (let count = 0; count < stepsInRun; count += 1) {
    await pick(lots)(pick(questions));
    await line.settle();
  }
  await sendEverything();
  // Whatever still lies at the school is worked off by then.
  await line.wait(125_000);
  compare();
  return problems;
}

it('loses no answer, whatever happens to line, school, app and student', async () => {
  const [exam, chapter] = [createExam(line), createChapter(line)];
  const problems: string[] = [];
  for (let seed = firstSeed; seed < firstSeed + runs; seed += 1) {
    const notebook = seed % 2 ? chapter : exam;
    const found = await play(seed, notebook);
    if (found.length > 0) problems.push(`seed ${seed}, ${notebook.id}: ${found.join('; ')}`);
  }
  process.stdout.write(`▸ Answers: seed ${firstSeed}, ${runs} runs of ${stepsInRun} steps, ${problems.length} lost\n`);
  expect(problems).toEqual([]);
}, 600_000);

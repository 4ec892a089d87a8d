import { createChance } from '@/actions/testing/notebooks/chance';
import { createChapter } from '@/actions/testing/notebooks/chapter';
import { answer, type Content, driveFile, photo, shortTexts, tell } from '@/actions/testing/notebooks/content';
import { createDrafts } from '@/actions/testing/notebooks/drafts';
import { endActivity } from '@/actions/testing/notebooks/endActivity';
import { createExam } from '@/actions/testing/notebooks/exam';
import { createHighlights } from '@/actions/testing/notebooks/highlights';
import { type Notebook, tellHeld } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { type Question, questions, syllabusInterval } from '@/actions/testing/notebooks/questions';
import { openLine } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { getMyAnswer } from '@/data/selectors/myAnswer';
import { isAnswered } from '@/model/answers/isAnswered';
import type { User } from '@/model/models/User';
import { device as pretendDevice } from '@/platform/pretend/pretend';
import { findAnswer } from '@/store/answers/activityAnswers';
import { cleanPreviousChapterAnswer, markChapterAnswerAsFinal } from '../answers';
import { playTwoDevices } from './playTwoDevices';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));
jest.mock('@/data/network/requestQueue', () => jest.requireActual('@/actions/testing/pretendQueue'));
jest.mock('@/common/getTick', () => jest.requireActual('@/actions/testing/pretendTick'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

// The runs are the same each time: if the test turns red, a change of the code is to blame. ANSWER_SEED plays other
// runs, ANSWER_RUNS=1 only one.
const runs = Number(process.env.ANSWER_RUNS ?? 100);
const seedOfAll = Number(process.env.ANSWER_SEED ?? 1000);
const stepsInRun = 100;

pretendDevice.os = 'ios';
const line = openLine();

const givenShortly = shortTexts.filter((text) => text.trim());

/** What became of a student's latest answer to a question. */
type Problem =
  'lost' | 'falsely delivered' | 'under another name' | 'older over newer' | 'waiting for ever' | 'undecided';

/**
 * Whether the deletion of an answer may still reach the school late. As long as one may, the student doesn't change
 * devices: the app sends again what a late deletion takes away, and would mistake a deletion on the other device for a
 * late one.
 */
const mayStillDelete = ({ store }: TestDevice) =>
  store.getState().chapterAnswers.some(({ trace }) => trace?.known.includes('gone'));

/** Plays one run, in which two students share a phone and a tablet. */
async function play(seed: number, notebook: Notebook): Promise<[Problem, string][]> {
  const { below, pick } = createChance(seed);
  const isChapter = notebook.name === 'chapter';
  const isOfText = ['highlights', 'drafts'].includes(notebook.name);

  line.repair();
  line.setOnline(true);
  let [active, other, classmate] = await openDevices(line, notebook.name);
  const students = [active.user, classmate];

  let isOnline = true;
  const setOnline = (to: boolean) => {
    isOnline = to;
    line.setOnline(to);
    for (const { store } of [active, other]) store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
  };
  /** Nobody signs in without a line. */
  const open = async (student: User, isSwitch = false) => {
    line.repair();
    setOnline(true);
    active.signIn(student, isSwitch);
    // The first attempt may share a request that the line has broken before.
    await line.waitFor(notebook.open(active).catch(() => notebook.open(active)));
  };

  // Does nothing in an exam: there the app must save by itself, even if the student leaves right after the last letter.
  const sync = () => {
    if (notebook.name !== 'exam') notebook.sync(active);
  };

  interface Given {
    content: Content;
    isFinal?: boolean;
    /**
     * The student has finished an older text that a late request had brought back. So the latest text may stay
     * unfinished.
     */
    mayBeOpen?: boolean;
  }
  /** All that a student gave to a question, the latest last. */
  const history = new Map<string, Given[]>();
  const keyOf = (question: Question, { membershipId } = active.user) => `${membershipId} ${question.questionId}`;
  const latest = (question: Question, student?: User): Given =>
    history.get(keyOf(question, student))?.at(-1) ?? { content: answer({}) };
  const give = (question: Question, given: Given) =>
    history.set(keyOf(question), [...(history.get(keyOf(question)) ?? []), given]);
  let lastWord = '';
  let takenPhotos = 0;
  /** Waits until everything is saved, also the photos that come from the camera meanwhile. */
  const letSave = async () => {
    let before: number;
    do {
      before = takenPhotos;
      await line.wait(300);
    } while (before !== takenPhotos);
  };
  const write = (question: Question, fields: Partial<Content>) => {
    const content = answer(fields);
    lastWord = content.textAnswer || content.choiceId || '';
    give(question, { content });
    notebook.write(active, question, content);
  };
  const getShown = (question: Question) =>
    getMyAnswer(active.store.getState(), { ...question, [isChapter ? 'chapterId' : 'activityId']: notebook.id });
  /** Makes a text that nobody has written yet, neither this student nor the other one. */
  const anew = (word: string) => `${word} ${students.indexOf(active.user)}-${below(1e9)}`;

  /**
   * For each question the texts of both devices, if the school has accepted each and late requests may still undo it.
   * The school does not know which was written last, so either may win.
   */
  const rivals = new Map<string, string[]>();
  /** Texts that a device still watched after the school had accepted them: a late request might undo them. */
  const unsettled = new Set<string>();
  const noteRivals = () => {
    for (const { store, user } of [active, other]) {
      const lists = Object.values(store.getState().chapterHighlightsResourceBySyllabusInterval);
      for (const { highlightedPart, comment, trace } of lists.flatMap(({ data }) => Object.values(data ?? {})))
        if (trace?.sent === 'accepted') unsettled.add(`${user.membershipId} ${highlightedPart} ${comment}`);
    }
    for (const student of students) {
      for (const question of questions) {
        const place = { activityId: notebook.id, memberId: student.membershipId, ...question };
        const held = [active, other].map(({ store }) => findAnswer(store.getState().localActivityAnswers, place));
        const texts = held.flatMap((one) => (one?.trace?.sent === 'accepted' ? tell(one) : []));
        if (texts.length === 2) rivals.set(keyOf(question, student), texts);
        for (const text of texts) unsettled.add(`${keyOf(question, student)} ${text}`);
      }
    }
  };

  const problems: [Problem, string][] = [];
  /** Sends until the school has had everything. What late requests may still undo is left to the app. */
  const sendEverything = async () => {
    line.repair();
    setOnline(true);
    for (let round = 0; round < 9 && !notebook.isAccepted(active); round += 1) {
      sync();
      await line.wait(round * 10_000);
      await line.settle();
    }
    noteRivals();
    if (!notebook.isAccepted(active)) problems.push(['waiting for ever', active.user.name]);
  };

  type Steps = Record<string, [weight: number, step: (question: Question) => unknown]>;
  const ofStudent: Steps = {
    type: [30, (question) => write(question, { textAnswer: `${latest(question).content.textAnswer || anew('t')}!` })],
    answerAnew: [8, (question) => write(question, { textAnswer: pick([anew('outra'), pick(givenShortly)]) })],
    // Clears with spaces: an empty text would look like a question never answered. Nobody clears what they don't see.
    clear: [
      isOfText ? 0 : 6,
      (question) => isAnswered(getShown(question)) && write(question, { textAnswer: ' '.repeat(1 + below(99)) }),
    ],
    choose: [isOfText ? 0 : 8, (question) => write(question, { choiceId: anew('A') })],
    addPhoto: [
      isOfText ? 0 : 5,
      (question) => write(question, { photoURIs: [...latest(question).content.photoURIs, photo(`${anew('p')}.jpg`)] }),
    ],
    takePhoto: [
      notebook.takePhoto ? 4 : 0,
      (question) => {
        const [student, uri] = [active.user, photo(`${anew('p')}.jpg`)];
        const taken = notebook.takePhoto?.(active, question, uri);
        void taken?.then((isTaken) => {
          const { content } = latest(question);
          if (isTaken && active.user === student) {
            give(question, { content: { ...content, photoURIs: [...content.photoURIs, uri] } });
            lastWord = '';
            takenPhotos += 1;
          }
        });
      },
    ],
    attach: [isOfText ? 0 : 3, (question) => write(question, { attachments: [driveFile(anew('arquivo'))] })],
    // Another student takes the device at any moment, whatever waits to be sent.
    lendDevice: [4, () => open(students.find((student) => student !== active.user) ?? classmate, pick([true, false]))],
    // The student changes devices once the school has had all. The device left behind goes on, or is switched off.
    takeOtherDevice: [
      3,
      async () => {
        const student = active.user;
        for (const one of [student, ...students.filter((one) => one !== student)]) {
          await open(one);
          await sendEverything();
          if (mayStillDelete(active)) await line.wait(250_000);
        }
        // A device that is switched off repeats nothing: the school only has to work off what it has received.
        const isSwitchedOff = pick([true, false]);
        await letSave();
        if (isSwitchedOff) line.kill();
        await line.wait(isSwitchedOff ? 116_000 : 250_000);
        [active, other] = [other, active];
        await active.restart();
        await open(student);
      },
    ],
  };
  const inHomework: Steps = {
    // The student has gone back while "Enviando…" was on the screen.
    correctWhileSending: [
      4,
      async (question) => {
        line.fault({ kind: 'slow reply', ms: below(30_000) }, pick(['/answers', '/finish']));
        sync();
        await line.settle();
        write(question, { textAnswer: anew('corrigida') });
        sync();
      },
    ],
  };
  const inChapters: Steps = {
    remove: [
      4,
      (question) => {
        lastWord = '';
        give(question, { content: answer({}) });
        active.store.dispatch(cleanPreviousChapterAnswer({ activityId: notebook.id, ...question }));
      },
    ],
    finish: [
      4,
      (question) => {
        // An exercise that this device shows as finished has no button to finish it.
        if (active.store.getState().chapterAnswers.some((one) => one.questionId === question.questionId && one.isFinal))
          return;
        lastWord = '';
        const { content } = latest(question);
        const shown = getShown(question);
        const mayBeOpen = (shown?.textAnswer || '') !== (content.textAnswer || '');
        give(question, { content, isFinal: true, mayBeOpen });
        active.store.dispatch(markChapterAnswerAsFinal({ activityId: notebook.id, ...question }));
      },
    ],
  };
  const restart = async () => {
    line.kill();
    await active.restart({ isMoved: pick([true, false]) });
    setOnline(isOnline);
    if (isOfText) active.store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
  };
  const ofApp: Steps = {
    sync: [14, sync],
    refresh: [5, () => void notebook.refresh(active)],
    wait: [12, () => line.wait(below(pick([10_000, 200_000])))],
    restart: [3, () => letSave().then(restart)],
    dieAfterSave: [
      3,
      async () => {
        line.takeReceived();
        sync();
        await line.settle();
        // If the text was not sent yet, the device needs a moment to save it.
        const hasLeft = lastWord && line.takeReceived().some(({ body }) => body.includes(lastWord));
        if (!hasLeft) await letSave();
        await restart();
      },
    ],
    setClock: [3, () => line.setClock((below(2) - 0.5) * below(200_000_000))],
  };
  const ofLine: Steps = {
    goOnOrOffline: [5, () => setOnline(!isOnline)],
    slowRequest: [3, () => line.fault({ kind: 'slow request', ms: below(600_000) })],
    lateWork: [3, () => line.fault({ kind: 'late work', ms: below(115_000), isSilent: pick([true, false]) })],
    slowReply: [3, () => line.fault({ kind: 'slow reply', ms: below(40_000) })],
    lostReply: [3, () => line.fault({ kind: 'lost reply' })],
    refusal: [2, () => line.fault({ kind: 'refusal', status: pick([200, 403, 404, 429, 500, 503]) })],
  };
  const steps = {
    ...ofStudent,
    ...(isChapter && inChapters),
    ...(notebook.name === 'homework' && inHomework),
    ...ofApp,
    ...ofLine,
  };
  const lots = Object.values(steps).flatMap(([weight, step]) => Array<typeof step>(weight).fill(step));

  await open(active.user);
  for (let count = 0; count < stepsInRun; count += 1) {
    await pick(lots)(pick(questions));
    await line.settle();
    noteRivals();
  }
  // Everybody signs in on both devices once more, and the school gets the time to work off all requests.
  for (const student of [active.user, ...students]) {
    await open(student);
    await sendEverything();
    await line.wait(250_000);
  }
  [active, other] = [other, active];
  await active.restart();
  for (const student of students) {
    await open(student);
    await line.wait(250_000);
    await sendEverything();
  }
  await line.wait(250_000);

  const withoutFinal = (text: string) => (notebook.name === 'homework' ? text.replace(/( \+ )?final$/, '') : text);
  const tellGiven = ({ content, isFinal }: Given) => tell(content, isFinal);
  for (const student of students) {
    for (const question of questions) {
      const last = latest(question, student);
      const gave = tellGiven(last);
      const held = withoutFinal(tellHeld(line, notebook, question, student.membershipId));
      if (gave === held || (last.mayBeOpen && tell(last.content) === held)) continue;
      // The school keeps both versions of a draft that two devices have changed.
      const isBeside = notebook
        .getHeld()
        .some((one) => one.question_id === question.questionId && one.text_answer === gave);
      if (notebook.name === 'drafts' && isBeside) continue;
      const isOlder = history.get(keyOf(question, student))?.some((given) => tellGiven(given) === held);
      const isForeign = held.includes(` ${1 - students.indexOf(student)}-`);
      const texts = rivals.get(keyOf(question, student)) ?? [];
      // A photo may have been added to either text since.
      const areRivals = [gave, held].every((one) => texts.some((text) => `${one} + `.startsWith(`${text} + `)));
      // If the latest text repeats an older one, a device may take it for an old request that came late, and undo it.
      const given = history.get(keyOf(question, student)) ?? [];
      const isRepeated =
        unsettled.has(`${keyOf(question, student)} ${held}`) &&
        given.slice(0, -1).some((one) => tellGiven(one) === gave);
      const problem = isForeign
        ? 'under another name'
        : areRivals || isRepeated
          ? 'undecided'
          : isOlder && held
            ? 'older over newer'
            : 'lost';
      problems.push([problem, `${question.questionId}: ${student.name} gave "${gave}", the school has "${held}"`]);
    }
  }
  for (const claim of notebook.wrongClaims?.splice(0) ?? []) problems.push(['falsely delivered', claim]);
  if (!['exam', 'homework'].includes(notebook.name)) return problems;
  await open(active.user);
  const missing = await endActivity(line, notebook, active, { below, pick });
  return [...problems, ...missing.map((text): [Problem, string] => ['lost', text])];
}

/** Each test file plays a part of the runs, since a file can only use one processor. */
export const testAnswers = (part: number) =>
  it('loses no answer, whatever happens to line, school, app and student', async () => {
    const firstSeed = seedOfAll + part * runs;
    const exam = createExam(line);
    const [chapter, highlights] = [createChapter(line), createHighlights(line)];
    const notebooks = [exam, chapter, exam.asHomework, highlights, createDrafts(line)];
    const ofTwoDevices = [chapter, exam.asHomework, highlights];
    const found: [Problem, string][] = [];
    const unseen: string[] = [];
    for (let seed = firstSeed; seed < firstSeed + runs; seed += 1) {
      const notebook = notebooks[seed % notebooks.length] ?? exam;
      for (const [problem, text] of await play(seed, notebook))
        found.push([problem, `${seed} ${notebook.name} ${text}`]);
      const onTwo = ofTwoDevices[seed % ofTwoDevices.length] ?? chapter;
      for (const text of await playTwoDevices(line, onTwo, seed)) unseen.push(`${seed} ${onTwo.name} ${text}`);
    }
    const count = (...problems: Problem[]) => found.filter(([problem]) => problems.includes(problem)).length;
    process.stdout.write(
      `▸ Answers: seed ${firstSeed}, ${runs} runs of ${stepsInRun} steps: ${count('lost', 'waiting for ever')} lost, ` +
        `${count('falsely delivered')} falsely called delivered, ${count('under another name')} under another's name, ` +
        `${count('older over newer')} older over newer, ${unseen.length} texts lost unseen; ` +
        `${count('undecided')} undecided between two devices\n`,
    );
    expect(found.filter(([problem]) => problem !== 'undecided')).toEqual([]);
    expect(unseen).toEqual([]);
  }, 1_800_000);

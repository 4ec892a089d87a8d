import { createChance } from '@/actions/testing/notebooks/chance';
import { answer } from '@/actions/testing/notebooks/content';
import type { Notebook } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { type Question, questions } from '@/actions/testing/notebooks/questions';
import type { Line } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { getWaitingAnswers } from '@/data/selectors/activityAnswers';

const stepsInRun = 40;

/**
 * A student takes one device after the other, whatever the first has not sent yet, and the look at the school may fail.
 * Gives the words that were replaced by somebody who never saw them.
 */
export async function playTwoDevices(line: Line, notebook: Notebook, seed: number): Promise<string[]> {
  const { below, pick } = createChance(seed);
  line.repair();
  line.setOnline(true);
  let [active, other] = await openDevices(line, notebook.name);

  const setOnline = (isOnline: boolean) => {
    line.setOnline(isOnline);
    active.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
  };
  let hasLooked = false;
  const look = async () => {
    const looking = notebook.open(active).then(
      () => true,
      () => false,
    );
    await line.waitFor(looking);
    hasLooked = await looking;
  };
  const getTexts = ({ questionId }: Question) =>
    notebook.getHeld().flatMap((held) => (held.question_id === questionId ? (held.text_answer ?? []) : []));
  const isAtSchool = (word: string, question: Question) => getTexts(question).some((text) => text.includes(word));

  /** What must be found in the end. */
  const standing = new Map<string, Question>();
  const drop = (isDropped: (word: string, question: Question) => boolean) => {
    for (const [word, question] of standing) if (isDropped(word, question)) standing.delete(word);
  };
  const arrived = new Set<string>();
  const noteArrivals = () => {
    for (const [word, question] of standing) if (isAtSchool(word, question)) arrived.add(word);
  };
  const see = (question: Question) => notebook.read(active, question) ?? '';
  const write = (question: Question) => {
    const seen = see(question);
    const word = `w${String(below(1e9)).padStart(9, '0')}`;
    const textAnswer = pick([word, `${seen} ${word}`.trim(), `${word}\n\n${seen}`.trim()]);
    drop((one, place) => place === question && seen.includes(one) && !textAnswer.includes(one));
    standing.set(word, question);
    notebook.write(active, question, answer({ textAnswer }));
  };
  /**
   * Whoever hands in is done, and waits for no look: what the other device has not sent by then stays away, and what it
   * has sent is replaced where something was written before a look.
   */
  const leaveOut = (device: TestDevice) => {
    const waiting = getWaitingAnswers(device.store.getState(), notebook.id);
    drop((word, question) => {
      const given = notebook.read(device, question) ?? '';
      const isUnseen = !hasLooked && waiting.some(({ questionId }) => questionId === question.questionId);
      return given !== '' && !given.includes(word) && (isUnseen || !arrived.has(word));
    });
  };
  const handIn = async (device: TestDevice) => {
    leaveOut(device);
    await notebook.sync(device);
    // What was written meanwhile has gone with it.
    leaveOut(device);
  };
  const send = () => void (notebook.name === 'homework' ? handIn(active) : notebook.sync(active));
  const takeOther = async () => {
    await line.wait(300);
    line.kill();
    [active, other] = [other, active];
    await active.restart();
    if (pick([true, false, false])) line.fault({ kind: 'refusal', status: 500 });
    await look();
  };
  const steps: [weight: number, step: () => unknown][] = [
    [10, () => write(pick(questions))],
    [5, send],
    [4, takeOther],
    [2, () => void notebook.refresh(active)],
    [4, () => line.wait(below(pick([10_000, 200_000])))],
    [2, () => setOnline(pick([true, false]))],
    [2, () => line.fault({ kind: pick(['lost request', 'lost reply']) })],
  ];
  const lots = steps.flatMap(([weight, step]) => Array<typeof step>(weight).fill(step));

  await look();
  for (let count = 0; count < stepsInRun; count += 1) {
    await pick(lots)();
    await line.settle();
    noteArrivals();
  }

  line.repair();
  setOnline(true);
  for (let round = 0; round < 4; round += 1) {
    await look();
    for (let again = 0; again < 9 && notebook.isWaiting(active); again += 1) {
      send();
      await line.wait(125_000);
    }
    await line.wait(300);
    [active, other] = [other, active];
    await active.restart();
  }

  return [...standing].flatMap(([word, question]) =>
    isAtSchool(word, question) ? [] : `${question.questionId}: ${word} is not in ${JSON.stringify(getTexts(question))}`,
  );
}

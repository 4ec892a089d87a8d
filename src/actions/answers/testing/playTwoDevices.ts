import { createChance } from '@/actions/testing/notebooks/chance';
import { answer, photo as photoAt, shortTexts } from '@/actions/testing/notebooks/content';
import { type Notebook, readPhoto } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { type Question, questions } from '@/actions/testing/notebooks/questions';
import type { Line } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { getMyAnswer } from '@/data/selectors/myAnswer';

const stepsInRun = 40;

/**
 * A student changes between two devices again and again, even while the first still has unsent answers, or the second
 * can't fetch what the school holds. Gives the lines of text and the photos that were lost: in the end the school lacks
 * them, though the student has not removed them.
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
  const look = () => line.waitFor(notebook.open(active).catch(() => undefined));
  const isOfText = notebook.name === 'highlights';
  const getShown = (device: TestDevice, question: Question) => {
    const place = { ...question, [notebook.name === 'chapter' ? 'chapterId' : 'activityId']: notebook.id };
    const photoURIs = (!isOfText && getMyAnswer(device.store.getState(), place)?.photoURIs) || [];
    return { textAnswer: notebook.read(device, question) ?? '', photoURIs };
  };
  /** Each line of a text, and each photo. */
  const getThings = (textAnswer: string | null | undefined, photoURIs: string[]) =>
    new Set([
      ...(textAnswer ?? '').split('\n').flatMap((text) => text.trim() || []),
      ...photoURIs.map((uri) => readPhoto(line.school, uri)),
    ]);
  const getHeld = ({ questionId }: Question) => {
    const held = notebook.getHeld().filter((one) => one.question_id === questionId);
    return new Set(held.flatMap((one) => [...getThings(one.text_answer, one.photo_uris)]));
  };

  /** What the school must hold in the end. */
  const standing = new Map(questions.map((question) => [question, new Set<string>()]));
  const givenBefore = new Map(questions.map((question) => [question, new Set<string>()]));
  /**
   * Whether the other device still has unsent answers, and may take a `thing` at the school for one that it has sent
   * itself. Nobody can tell then who wrote it last.
   */
  const isUndecided = (thing: string, question: Question) =>
    givenBefore.get(question)?.has(thing) === true && notebook.isWaiting(other);
  const write = (question: Question) => {
    const { textAnswer: shown, photoURIs } = getShown(active, question);
    const seen = getThings(shown, photoURIs);
    const word = pick([`resposta ${below(1e9)}`, pick(shortTexts), pick(shortTexts)]);
    const photo = photoAt(`${below(1e9)}.jpg`);
    const text = {
      textAnswer: pick([word, `${shown} ${word}`, `${word}\n\n${shown}`, `${shown}\n${word}`]),
      photoURIs,
    };
    const withPhoto = { textAnswer: shown, photoURIs: pick([[...photoURIs, photo], [photo]]) };
    const content = pick([text, text, isOfText ? text : withPhoto]);
    const given = getThings(content.textAnswer, content.photoURIs);
    for (const thing of seen) if (!given.has(thing)) standing.get(question)?.delete(thing);
    for (const thing of given) {
      if (!seen.has(thing) && !isUndecided(thing, question)) standing.get(question)?.add(thing);
      givenBefore.get(question)?.add(thing);
    }
    notebook.write(active, question, answer(content));
  };
  const send = () => void notebook.sync(active);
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

  return questions.flatMap((question) => {
    const held = getHeld(question);
    const lost = [...(standing.get(question) ?? [])].filter((thing) => !held.has(thing));
    return lost.map((thing) => `${question.questionId}: "${thing}" is not in ${JSON.stringify([...held])}`);
  });
}

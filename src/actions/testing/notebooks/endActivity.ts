import { createEmptyAnswers } from '@/actions/answers/answers';
import { deliverActivity } from '@/actions/answers/deliverActivity';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getAnswer } from '@/model/answers/getAnswer';
import { localDate } from '../../../../school/dates';
import type { Line } from '../openLine';
import type { TestDevice } from '../TestDevice';
import type { Chance } from './chance';
import { answer, type Content, photo, tell } from './content';
import { type Notebook, tellHeld } from './Notebook';
import { type Question, questions, syllabusInterval } from './questions';

/** A photo whose file is not on the device. */
const lostPhoto = 'file:///elsewhere/lost.jpg';
const withoutLost = (content: Content) => ({
  ...content,
  photoURIs: content.photoURIs.filter((uri) => uri !== lostPhoto),
});

/**
 * A student writes for the last time, and the activity ends: by their own press, by the clock or by their teacher.
 * Whatever happens then, the school must hold these last answers in the end. Gives what went wrong.
 */
export async function endActivity(
  line: Line,
  notebook: Notebook,
  device: TestDevice,
  { below, pick }: Chance,
): Promise<string[]> {
  const { id } = notebook;
  const ending = pick(notebook.name === 'exam' ? ['press', 'clock', 'teacher'] : ['press']);
  const activity = line.school.state.activities[0];
  if (!activity) throw new Error('There is no activity');
  const endIn = (ms: number) => {
    activity.end_date = localDate(new Date(line.now().getTime() + ms));
  };
  const setOnline = (isOnline: boolean) => {
    line.setOnline(isOnline);
    device.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
  };
  const read = () => {
    device.store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
    return notebook.refresh(device);
  };

  if (ending === 'clock') endIn(60_000);
  await line.waitFor(read());
  const given = new Map<Question, Content>();
  const write = (question: Question, content: Content) => {
    given.set(question, content);
    notebook.write(device, question, content);
  };
  for (const question of questions) {
    const word = `fim ${below(1e9)}`;
    const photoURIs = [photo(`${word}.jpg`), ...pick([[], [lostPhoto]])];
    write(question, answer(pick([{ textAnswer: word }, { choiceId: word }, { photoURIs }])));
  }
  await line.wait(300);

  const added = { exerciseId: 'added', questionId: 'a-b-c-d-9' };
  const isDone = () =>
    line.school.state.deliveries.some((one) => one.membership_id === device.user.membershipId && one.finished_at);
  const press = async () => {
    const outcome = await device.store.dispatch(deliverActivity(id));
    // The student is led to what the teacher has added.
    if (outcome?.kind === 'new questions') {
      const { exerciseId, questionId } = added;
      const known = getMyActivityAnswers(device.store.getState(), { activityId: id });
      const missing = getAnswer(known, exerciseId, questionId) ? [] : [questionId];
      device.store.dispatch(createEmptyAnswers(id, [{ exerciseId, questions: [added] }], missing));
    }
    // The student is told which photo can't be sent, and takes out those that are lost.
    if (outcome?.kind !== 'photo') return;
    for (const [question, content] of given) write(question, withoutLost(content));
  };
  const isOnScreen = pick([true, false]);
  const end = () => {
    if (ending === 'press') void press();
    else if (isOnScreen) void device.store.dispatch(deliverActivity(id, { hasExpired: true }));
  };
  let isPhotoRefused = false;
  const faults = [
    () => setOnline(false),
    () => {
      isPhotoRefused = true;
      line.fault({ kind: 'refusal', status: 413, body: {} }, '/homework-photos');
    },
    () => line.fault({ kind: pick(['lost request', 'lost reply']) }, pick(['/answers', '/finish', '/homework-photos'])),
    () => line.fault({ kind: 'late work', ms: below(100_000), isSilent: pick([true, false]) }),
    () => undefined,
  ];
  pick(faults)();
  if (ending === 'teacher') endIn(0);
  if (ending === 'clock') await line.wait(61_000);
  const tooEarly: string[] = [];
  const changes = [
    () => undefined,
    () => activity.exercise_ids.push(added.exerciseId),
    async () => {
      if (ending !== 'clock' || isDone()) return;
      endIn(180_000);
      end();
      await line.wait(120_000);
      if (isDone()) tooEarly.push('the exam was handed in although its student had been given more time');
    },
  ];
  await pick(changes)();
  end();
  await (pick([true, false]) ? line.settle() : line.wait(below(20_000)));
  if (pick([true, false])) {
    line.kill();
    await line.wait(below(200_000));
    await device.restart();
    await line.waitFor(read());
  }

  line.repair();
  setOnline(false);
  setOnline(true);
  const findMissing = () =>
    questions.flatMap((question) => {
      const content = withoutLost(given.get(question) ?? answer({}));
      const gave = tell(content, true);
      const held = tellHeld(line, notebook, question, device.user.membershipId);
      // An exam that ends without the student's press is handed in without the photos that the school refuses.
      const isLeftOut = isPhotoRefused && ending !== 'press' && held === tell({ ...content, photoURIs: [] }, true);
      return gave === held || isLeftOut
        ? []
        : `${question.questionId}: ends by ${ending}, gave "${gave}", the school has "${held}"`;
    });
  for (let round = 0; round < 9 && findMissing().length > 0; round += 1) {
    // `read` fetches the list of activities, as the home screen does. The app then hands in ended exams by itself.
    await line.waitFor(ending === 'press' ? press() : read());
    await line.wait(60_000);
  }
  await line.wait(250_000);
  const isSeen = Boolean(device.store.getState().localActivityAnswers[id]?.[device.user.membershipId]?.added);
  const isTaken = activity.exercise_ids.includes(added.exerciseId) && ending === 'press' && isDone() && !isSeen;
  return [...tooEarly, ...findMissing(), ...(isTaken ? ['a question was handed in that nobody has seen'] : [])];
}

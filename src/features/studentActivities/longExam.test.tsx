import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import * as header from '@/ui/exercises/ExerciseHeader';
import { exercisesById, readBooks } from '../../../school/content/books';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

test('an exam of 60 questions takes one change of the answers, few cards, and one request for each save', async () => {
  const line = openLine();
  const exam = giveActivity(line, 'exam');
  const others = [...exercisesById(readBooks()).keys()].filter((id) => !exam.exercise_ids.includes(id));
  exam.exercise_ids = [...exam.exercise_ids, ...others.slice(0, 59)];
  const student = await openStudentDevice(line, exam.id);
  const { getState, subscribe } = student.store();
  const answers = new Set([getState().answers]);
  const stop = subscribe(() => answers.add(getState().answers));
  const drawHeader = jest.spyOn(header, 'ExerciseHeader');
  await student.begin();
  stop();
  const drawn = new Set(drawHeader.mock.calls.map(([{ index }]) => index));
  expect([answers.size - 1, drawn.size <= 5]).toEqual([1, true]);

  drawHeader.mockClear();
  line.takeReceived();
  await student.wait(50_000);
  const asked = line.takeReceived().map(({ path }) => path);
  expect([asked.some((path) => path.endsWith('/sync')), drawHeader.mock.calls.length]).toEqual([true, 0]);

  await student.write('Sim');
  await student.wait(20_000);
  expect(line.takeReceived().filter(({ path }) => path.includes('/answers'))).toHaveLength(1);
});

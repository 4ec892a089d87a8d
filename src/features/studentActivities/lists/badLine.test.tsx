import { act, fireEvent, screen } from '@testing-library/react-native';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import type { Fault } from '../../../../school/control';
import { HomeworkBySyllabusScene } from './HomeworkBySyllabusScene';

// The real timer, taken before Jest replaces it: the school in memory needs real time to answer.
const { setTimeout: startTimer } = globalThis;
afterEach(() => jest.useRealTimers());

const pass = (seconds: number) =>
  act(async () => {
    for (let left = 4 * seconds; left > 0; left -= 1) {
      await jest.advanceTimersByTimeAsync(250);
      await new Promise((resolve) => startTimer(resolve, 5));
    }
  });

const path = '/activities/for-me';
test.each<[string, Fault]>([
  ['refuses', { path, kind: 'fail', status: 503 }],
  ['cannot be reached', { path, kind: 'refuse connection' }],
  ['is slow', { path, kind: 'slow', ms: 5000 }],
  ['never answers', { path, kind: 'never answer' }],
])('with a school that %s the list says so, can be left, and opens after one press', async (_, fault) => {
  const { navigator, opened, school, show, state } = await openSignedIn('lia');
  const syllabus = getSyllabiResource(state()).data?.find(({ title }) => title === 'Ciências 6º ano');
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  school.control.fault(fault);
  show(<HomeworkBySyllabusScene navigator={navigator} initiallySelectedSyllabusId={syllabus?.id ?? ''} />);
  await pass(1);
  expect(screen.getByLabelText(/Carregando|Tentar novamente/)).toBeTruthy();
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  expect(opened).toEqual([{ screen: 'Home' }]);

  await pass(fault.kind === 'slow' ? 5 : 31);
  if (fault.kind !== 'slow') {
    school.control.clear();
    fireEvent.press(screen.getByText('Tentar novamente'));
  }
  // Timers that the app started before Jest replaced them still run in real time.
  for (let left = 60; left > 0 && screen.queryAllByTestId('activity-card').length === 0; left -= 1) await pass(1);
  expect(screen.getByText('Como separar?')).toBeTruthy();
});

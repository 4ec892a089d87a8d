import { fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { ExercisePreview } from './ExercisePreview';

beforeEach(() => void jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never));

async function open() {
  const app = await openSignedIn('caio');
  const [exerciseId = ''] = app.school.state.activities.flatMap((activity) => activity.exercise_ids);
  const show = async () => {
    app.show(<ExercisePreview exerciseId={exerciseId} navigator={app.navigator} />);
    await app.settle();
  };
  return { ...app, exerciseId, show };
}

test('a link to an exercise shows it with its solution, anew when asked', async () => {
  const { exerciseId, school, settle, show, opened } = await open();
  await show();
  expect(screen.getByText(`Questão ${exerciseId}`)).toBeTruthy();
  expect(screen.getAllByLabelText(/alternativa correta/)).toHaveLength(1);
  school.control.clear();
  fireEvent.press(screen.getByLabelText('Atualizar'));
  await settle();
  expect(school.control.received('/preview-from-item')).toHaveLength(1);
  fireEvent.press(screen.getByTestId('close-btn'));
  expect(opened).toEqual([{ screen: 'Home' }]);
});

test.each([
  [
    'a failure that may pass can be tried again',
    { kind: 'fail', status: 500, times: 1 },
    'Tentar novamente',
    'Atualizar',
  ],
  ['a reply that cannot be read says so', { kind: 'fail', status: 200, body: 'gone' }, 'Ops...', null],
])('%s', async (_, fault, sight, wayOn) => {
  const { school, settle, show } = await open();
  school.control.fault({ path: '/preview-from-item', ...fault } as never);
  await show();
  expect(screen.getByText(sight)).toBeTruthy();
  if (!wayOn) return expect(screen.queryByLabelText('Atualizar')).toBeNull();
  fireEvent.press(screen.getByLabelText(wayOn));
  await settle();
  expect(screen.getAllByLabelText(/alternativa correta/)).toHaveLength(1);
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { type OneTimeProps, oneTimeShow } from './oneTimeShow';

const key = 'arrowKeysTipDone';
const Tip = oneTimeShow(key)(({ oneTimeReady, arrowKeysTipDone, onShown }: OneTimeProps<typeof key>) => (
  <Text onPress={() => onShown(key)}>{oneTimeReady && !arrowKeysTipDone ? 'Use as setas' : 'Sem dica'}</Text>
));

const createUsers = () => createStore((_: unknown, action: { type: string }) => ({ user: { userId: action.type } }));
const settle = () => act(async () => {});

async function openAs(userId: string) {
  const store = createUsers();
  store.dispatch({ type: userId });
  render(
    <Provider store={store}>
      <Tip />
    </Provider>,
  );
  await settle();
  return store;
}

afterEach(() => keyValueStore.remove([key]));

it('shows a tip to each person of a device until that person has seen it', async () => {
  const store = await openAs('ana');
  fireEvent.press(screen.getByText('Use as setas'));
  expect(screen.getByText('Sem dica')).toBeTruthy();

  await act(async () => void store.dispatch({ type: 'bruno' }));
  expect(screen.getByText('Use as setas')).toBeTruthy();

  screen.unmount();
  await openAs('ana');
  expect(screen.getByText('Sem dica')).toBeTruthy();
});

it('lets only the read of the present person count', async () => {
  await keyValueStore.merge(key, { bruno: true });
  const answers: (() => void)[] = [];
  const read = jest.spyOn(keyValueStore, 'read').mockImplementation(
    () =>
      new Promise((resolve) => {
        const entry = answers.length ? '{"bruno":true}' : '{}';
        answers.push(() => resolve({ [key]: entry }));
      }),
  );
  const store = await openAs('ana');
  await act(async () => void store.dispatch({ type: 'bruno' }));
  await act(async () => answers[1]?.());
  await act(async () => answers[0]?.());
  expect(screen.getByText('Sem dica')).toBeTruthy();
  read.mockRestore();
});

it.each(['{"ana":', '"ana"', 'null'])('hides the tip when its entry is damaged: %s', async (entry) => {
  await keyValueStore.write(key, entry);
  await openAs('ana');
  expect(screen.getByText('Sem dica')).toBeTruthy();
});

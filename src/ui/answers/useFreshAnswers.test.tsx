import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { device } from '@/platform/pretend/pretend';
import { configureStore } from '@/store/configureStore';
import { useFreshAnswers } from './useFreshAnswers';

test('answers are asked for when their screen opens, and when the app or the line comes back with it', async () => {
  const store = await configureStore();
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store as never}>{children}</Provider>;
  const load = jest.fn(() => async () => undefined);
  const { rerender, unmount } = renderHook(() => useFreshAnswers(load), { wrapper });
  rerender({});
  expect(load).toHaveBeenCalledTimes(1);
  // A return from the background loads the answers anew, a mere look at the notifications doesn't.
  for (const state of ['inactive', 'active', 'background', 'inactive', 'active'] as const) {
    act(() => device.state(state));
  }
  expect(load).toHaveBeenCalledTimes(2);
  const loseLine = () => {
    for (const isOnline of [false, true]) store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
  };
  act(loseLine);
  expect(load).toHaveBeenCalledTimes(3);
  unmount();
  for (const state of ['background', 'active'] as const) device.state(state);
  loseLine();
  expect(load).toHaveBeenCalledTimes(3);
});

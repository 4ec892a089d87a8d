import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NoConnectionMessage } from './NoConnectionMessage';
import { Toast } from './Toast';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('leaves by itself at its time, whatever it says by then, or when it is closed', () => {
  const onDismiss = jest.fn();
  render(<Toast text="Enviado" type="success" isWithAutoDismiss onDismiss={onDismiss} />);
  act(() => jest.advanceTimersByTime(2000));
  screen.rerender(<Toast text="Enviado de novo" type="success" isWithAutoDismiss onDismiss={onDismiss} />);
  act(() => jest.advanceTimersByTime(999));
  expect([onDismiss.mock.calls.length, screen.queryByLabelText('Fechar')]).toEqual([0, null]);
  act(() => jest.advanceTimersByTime(1));
  expect(onDismiss).toHaveBeenCalledTimes(1);

  render(<Toast text="Falhou" type="error" onDismiss={onDismiss} />);
  act(() => jest.advanceTimersByTime(60_000));
  expect(onDismiss).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByLabelText('Fechar'));
  act(() => jest.advanceTimersByTime(100));
  expect(onDismiss).toHaveBeenCalledTimes(2);
});

it('tries the connection again once a second at most', () => {
  const refresh = jest.fn();
  render(<NoConnectionMessage adviceText="Espere" closeModal={() => {}} refresh={refresh} />);
  const press = () => {
    fireEvent.press(screen.getByText('Tentar novamente'));
    act(() => jest.advanceTimersByTime(100));
  };
  press();
  press();
  expect(refresh).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(1000));
  press();
  expect(refresh).toHaveBeenCalledTimes(2);
});

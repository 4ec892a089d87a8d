import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as speech from '@/platform/speak';
import { PlaceContext, uncovered } from '../contexts/PlaceContext';
import { DayPicker } from '../forms/DayPicker';
import { FormField } from '../forms/FormField';
import { IsOnScreenContext } from '../gates/useReturn';
import { BasicPermanentErrorComponent, BasicRetryComponent } from './errorViews';
import { Message } from './Message';
import { Toast } from './Toast';

it('tells what comes into view, and no part of it twice, nor what another screen or tab hides', () => {
  const speak = jest.spyOn(speech, 'speak').mockReturnValue(undefined);
  const draw = (errorMessage?: string) => (
    <>
      <FormField errorMessage={errorMessage} showReservedSpaceForError>
        {null}
      </FormField>
      <Toast text="Resposta salva" />
      <PlaceContext value={{ ...uncovered, isOnTop: () => false }}>
        <Message title="Nenhuma atividade aberta" />
      </PlaceContext>
      <IsOnScreenContext value={false}>
        <Message title="Nenhuma turma" />
      </IsOnScreenContext>
    </>
  );
  const { rerender } = render(draw());
  for (const error of ['Código inválido', 'Código inválido', undefined]) rerender(draw(error));
  expect(speak.mock.calls).toEqual([['Resposta salva'], ['Código inválido']]);
});

it('tells that a wait has failed, and which month a press has opened', async () => {
  const speak = jest.spyOn(speech, 'speak').mockReturnValue(undefined);
  speak.mockClear();
  render(
    <>
      <BasicRetryComponent performRetry={jest.fn()} />
      <BasicPermanentErrorComponent />
      <DayPicker min={new Date(2026, 11, 30)} onChange={jest.fn()} />
    </>,
  );
  await act(async () => {
    fireEvent.press(screen.getByLabelText('Próximo mês'));
    await new Promise(requestAnimationFrame);
  });
  expect(speak.mock.calls.flat()).toEqual([
    'Tentar novamente',
    ...['Ops...', 'Aconteceu um erro inesperado'],
    ...['dezembro de 2026', 'janeiro de 2027'],
  ]);
});

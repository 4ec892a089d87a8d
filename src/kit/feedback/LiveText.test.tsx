import { render } from '@testing-library/react-native';
import * as speech from '@/platform/speak';
import { FormField } from '../forms/FormField';
import { Toast } from './Toast';

it('tells what comes into view, and no part of it twice', () => {
  const speak = jest.spyOn(speech, 'speak').mockReturnValue(undefined);
  const draw = (errorMessage?: string) => (
    <>
      <FormField errorMessage={errorMessage} showReservedSpaceForError>
        {null}
      </FormField>
      <Toast text="Resposta salva" />
    </>
  );
  const { rerender } = render(draw());
  for (const error of ['Código inválido', 'Código inválido', undefined]) rerender(draw(error));
  expect(speak.mock.calls).toEqual([['Resposta salva'], ['Código inválido']]);
});

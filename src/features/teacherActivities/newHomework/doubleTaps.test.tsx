import '@/actions/testing/pretendAll';
import { fireEvent } from '@testing-library/react-native';
import { openWizard } from './testing/openWizard';

test('the second of two quick taps skips no page, on the way there and back', async () => {
  const caio = await openWizard({ className: '6º A' });
  /** Taps twice at one place. The second tap meets the same button of the next page, unless a shield covers that. */
  const tapTwice = async (name: string) => {
    for (let taps = 0; taps < 2; taps += 1) {
      const isCovered = caio.view().queryAllByTestId('touch-shield').length > 0;
      if (!isCovered) fireEvent.press(caio.view().getByRole('button', { name }));
      await caio.wait(100);
    }
    await caio.wait();
    return caio.look().split(' | ')[0];
  };
  await caio.tick(1);
  await caio.press('CONTINUAR');
  await caio.press('Em casa');
  expect(await tapTwice('CONTINUAR')).toBe('Turmas');
  await caio.press('CONTINUAR');
  expect(await tapTwice('Voltar ao passo anterior')).toBe('Turmas');
});

import { act, fireEvent, screen } from '@testing-library/react-native';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { device } from '@/platform/pretend/pretend';
import type { Fault } from '../../../../school/control';
import { CollectionCreditsScene } from './CollectionCreditsScene';

const path = '/collection-credits/search';
const credits = [
  { id: 'a', display_name: 'Textos', link: 'https://beira-rio.example/a' },
  { id: 'b', display_name: 'Textos', link: 'javascript:alert(1)' },
  { id: 'c', display_name: 'Desenhos', link: null },
];

async function openCredits(fault: Fault) {
  const app = await openSignedIn('lia');
  device.opened.length = 0;
  app.school.control.clear();
  app.school.control.fault(fault);
  const show = () =>
    app.show(
      <CollectionCreditsScene
        collectionCreditIds={['a', 'b', 'c']}
        navigator={app.navigator}
        syllabusId="s1"
        syllabusName="Ciências 6º ano"
      />,
    );
  return { ...app, show, asked: () => app.school.control.received(path).length };
}

test('each credit opens its own page, and none but web pages; without a line nothing is asked', async () => {
  const app = await openCredits({ path, kind: 'fail', status: 200, body: credits });
  act(() => void app.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
  app.show();
  await app.settle();
  expect([screen.getByText(/sem internet/), app.asked()]).toEqual([expect.anything(), 0]);

  act(() => void app.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: true }));
  await app.settle();
  const buttons = screen.getAllByLabelText('Ver créditos');
  for (const button of buttons) fireEvent.press(button);
  await app.settle();
  expect([buttons.length, device.opened]).toEqual([2, ['https://beira-rio.example/a']]);
});

test.each<[string, Fault]>([
  ['refused', { path, kind: 'fail', status: 403 }],
  ['lost', { path, kind: 'refuse connection' }],
  ['never answered', { path, kind: 'never answer' }],
])('credits that are %s can be left', async (_, fault) => {
  const app = await openCredits(fault);
  app.show();
  await app.settle();
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  await app.settle();
  expect(app.opened).toEqual([{ screen: 'Home' }]);
});

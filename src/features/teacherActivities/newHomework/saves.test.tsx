import { fireEvent } from '@testing-library/react-native';
import type { Fault } from '@/actions/testing/openLine';
import { openWizard } from './testing/openWizard';

jest.mock('@/data/network/requestQueue', () => jest.requireActual('@/actions/testing/pretendQueue'));
jest.mock('@/common/getTick', () => jest.requireActual('@/actions/testing/pretendTick'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

type Wizard = Awaited<ReturnType<typeof openWizard>>;

const upsert = '/activities/bulk-upsert';
const saved = 'Sua atividade foi salva';
const failed = 'Erro ao salvar sua tarefa.';
const fiveMinutes = 300_000;

/** Two questions for two classes, before the last press. */
async function openSummary() {
  const caio = await openWizard();
  await caio.tick(1, 3);
  await caio.toClasses('Em casa');
  await caio.schedule('6º A', '6º C');
  await caio.press('CONTINUAR');
  return caio;
}

const bothClasses = ['6º A', '6º C'];
const readPlaces = (caio: Wizard) => caio.held().map(({ to }) => to);

const faults: [name: string, fault: Fault, hasArrived: boolean][] = [
  ['a lost reply', { kind: 'lost reply' }, true],
  ['a school in trouble', { kind: 'refusal', status: 500 }, false],
  ['a refusal', { kind: 'refusal', status: 400, body: { error: 'bad_field' } }, false],
  ['no answer', { kind: 'late work', ms: 100_000, isSilent: true }, false],
];

describe.each(faults)('after %s', (_, fault, hasArrived) => {
  test.each([
    ['at once', 0],
    ['after five minutes', fiveMinutes],
  ])('a second press %s gives each class one homework', async (__, pause) => {
    const caio = await openSummary();
    caio.line.fault(fault, upsert);
    await caio.press('Concluir criação');
    await caio.wait(40_000);
    expect([caio.readNotice(), readPlaces(caio)]).toEqual([failed, hasArrived ? bothClasses : []]);
    await caio.wait(pause);
    await caio.press('Concluir criação');
    expect([caio.readNotice(), caio.sees('Início')]).toEqual([saved, true]);
    await caio.wait(fiveMinutes);
    expect(readPlaces(caio)).toEqual(bothClasses);
  });

  test.each([
    ['at once', 0],
    ['after five minutes', fiveMinutes],
  ])('what is kept as a draft %s takes no homework away', async (__, pause) => {
    const caio = await openSummary();
    caio.line.fault(fault, upsert);
    await caio.press('Concluir criação');
    await caio.wait(40_000 + pause);
    await caio.press('salvar como rascunho');
    await caio.answer('Ok');
    expect([caio.readNotice(), caio.sees('Início')]).toEqual([saved, true]);
    await caio.wait(fiveMinutes);
    const arrived = hasArrived || fault.kind === 'late work';
    expect(readPlaces(caio)).toEqual([...(arrived ? bothClasses : []), 'draft']);
  });
});

test('two quick presses send once, and the wizard closes under a screen that was opened meanwhile', async () => {
  const caio = await openSummary();
  caio.line.fault({ kind: 'slow reply', ms: 10_000 }, upsert);
  const button = caio.view().getByText('Concluir criação');
  fireEvent.press(button);
  fireEvent.press(button);
  await caio.openAnother();
  await caio.wait(10_000);
  const sent = caio.line.takeReceived().filter(({ path }) => path.includes(upsert));
  expect([sent.length, readPlaces(caio), caio.readNotice()]).toEqual([1, bothClasses, saved]);
  expect([caio.sees('Resumo'), caio.sees('Início')]).toEqual([false, false]);
});

test('without a line nothing is sent until it is back', async () => {
  const caio = await openSummary();
  caio.setOnline(false);
  await caio.press('Concluir criação');
  await caio.press('Tentar novamente');
  expect([caio.sees(/Não é possível criar/), readPlaces(caio)]).toEqual([true, []]);
  caio.setOnline(true);
  await caio.press('Tentar novamente');
  expect([caio.sees('Início'), readPlaces(caio)]).toEqual([true, bothClasses]);
});

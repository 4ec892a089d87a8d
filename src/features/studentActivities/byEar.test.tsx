import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import * as speech from '@/platform/speak';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

const speak = jest.spyOn(speech, 'speak').mockReturnValue(undefined);
const readSpoken = () => speak.mock.calls.splice(0).map(([text]) => text);
const line = openLine();

test('who hears the app hears what is missing, and how each hand-in ends', async () => {
  const student = await openStudentDevice(line, giveActivity(line, 'homework', { exercises: 2 }).id);
  await student.begin();
  // What can be focused by itself is left out of the words that TalkBack says of the choice.
  expect(student.view().getByLabelText('A.').props.accessible).toBe(false);
  await student.press(/^Chá coado/);
  await student.handIn();
  expect(readSpoken()).toEqual(['Lia, falta responder 1 questão']);
  const states = student.view().getAllByRole('button', { name: /^Ir para a questão/ });
  expect(states.map(({ props }) => props.accessibilityValue?.text)).toEqual([undefined, 'falta responder']);

  // On Android, keyboards and switches press only what is focusable.
  expect(student.view().getByRole('button', { name: 'Responda aqui' }).props.focusable).toBe(true);
  await student.write('Sim');
  await student.wait(5000); // the button takes one press in 5 s
  readSpoken();
  line.fault({ kind: 'refusal', status: 500 }, '/answers');
  await student.handIn();
  await student.wait(5000);
  expect(readSpoken()).toContain('Ops... aconteceu um erro inesperado.');
  line.repair();
  await student.press('Enviar novamente');
  await student.wait(5000);
  expect(readSpoken()).toContain('Atividade entregue');
});

test('who hears the app hears that an exam could not begin', async () => {
  const student = await openStudentDevice(line, giveActivity(line, 'exam').id);
  line.fault({ kind: 'refusal', status: 500 });
  await student.press(/^Começar prova/);
  expect(readSpoken()).toEqual(['Ops, parece que algo deu errado. Tente novamente.']);
});

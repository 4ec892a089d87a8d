/** @jest-environment ./scripts/jest/timeZones.js */
import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { type Fault, openLine } from '@/actions/testing/openLine';
import type { ActivityType, AnswerKind } from '@/model/records/activity';
import { device } from '@/platform/pretend/pretend';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

declare const setTimeZone: (zone: string) => void;
beforeAll(() => setTimeZone('America/Sao_Paulo'));

const minute = 60_000;
const elsewhere = 'Você está fazendo esta prova em outro navegador ou dispositivo!';

test('an exam moves to another device and back, and each device leads where it goes on', async () => {
  const line = openLine();
  const exam = giveActivity(line, 'exam');
  const phone = await openStudentDevice(line, exam.id);
  await phone.begin();
  await phone.write('No telefone');
  await phone.wait(minute);

  const tablet = await openStudentDevice(line, exam.id);
  await tablet.press(/^(Começar|Continuar) prova/);
  expect(tablet.look()).toContain('Deseja trocar e continuar a prova por aqui?');
  await tablet.press('Continuar por aqui');
  await tablet.wait(5000);
  expect(tablet.look()).toContain('No telefone');

  await phone.wait(minute);
  expect(phone.look()).toContain(elsewhere);
  await phone.press('Fechar');
  await phone.press('Início');
  await phone.press('Continuar prova');
  await phone.press('Continuar por aqui');
  await phone.wait(5000);
  await phone.press('EDITAR');
  phone.type('No telefone, de novo');
  await phone.handIn();
  expect(phone.look()).toContain('Prova entregue');
  const held = line.school.state.answers.filter((one) => one.activity_id === exam.id && one.is_final);
  expect(held).toMatchObject([{ text_answer: 'No telefone, de novo' }]);

  await tablet.wait(minute);
  expect(tablet.look()).toContain(elsewhere);
  expect(await tablet.leave()).toBe(true);
});

test('whoever leaves an exam right after the last letter finds all of it on the next device', async () => {
  const line = openLine();
  const exam = giveActivity(line, 'exam');
  const phone = await openStudentDevice(line, exam.id);
  await phone.begin();
  await phone.write('A água evapora');
  expect(await phone.leave()).toBe(true);
  await phone.wait(minute / 2);
  const tablet = await openStudentDevice(line, exam.id);
  await tablet.press(/^(Começar|Continuar) prova/);
  await tablet.press('Continuar por aqui');
  await tablet.wait(5000);
  expect(tablet.look()).toContain('A água evapora');
});

test.each(['homework', 'assignment'] as const)('%s opens with what was handed in last, elsewhere', async (type) => {
  const line = openLine();
  const { id } = giveActivity(line, type);
  const tablet = await openStudentDevice(line, id);
  await tablet.begin();
  await tablet.write('Choveu');
  await tablet.handIn();
  await tablet.press(/^continuar$/i);

  const phone = await openStudentDevice(line, id);
  await phone.begin();
  await phone.press('EDITAR');
  phone.type('Choveu muito');
  await phone.handIn();

  await tablet.press('Início');
  await tablet.begin();
  await tablet.wait();
  expect(tablet.look()).toContain('Choveu muito');
});

test('a text that was handed in elsewhere stays, though this device could not look at the school', async () => {
  const line = openLine();
  const { id } = giveActivity(line, 'homework', { exercises: 2 });
  const tablet = await openStudentDevice(line, id);
  await tablet.begin();
  await tablet.write('Choveu');
  await tablet.press(/^Chá coado/);
  await tablet.handIn();
  await tablet.press(/^continuar$/i);

  const phone = await openStudentDevice(line, id);
  await phone.begin();
  await phone.press('EDITAR');
  phone.type('Choveu muito');
  await phone.handIn();
  expect(phone.look()).toContain('entregue');

  for (let times = 0; times < 9; times += 1) line.fault({ kind: 'refusal', status: 500 }, '/activities/for-me');
  await tablet.press('Início');
  await tablet.begin();
  await tablet.press(/^Salada/);
  await tablet.handIn();
  expect(tablet.look()).toContain('entregue');
  const held = line.school.state.answers.filter((one) => one.activity_id === id);
  expect(held.map((one) => one.text_answer)).toContain('Choveu muito');
});

test('a photo that was handed in elsewhere stays beside one that was being taken here', async () => {
  const line = openLine();
  const { id } = giveActivity(line, 'homework', { answerKind: 'photo' });
  const phone = await openStudentDevice(line, id);
  await phone.begin();
  const tablet = await openStudentDevice(line, id);
  await tablet.begin();
  await tablet.takePhoto();
  await tablet.handIn();

  await phone.takePhoto({ isSaved: false });
  // After the camera the app comes back to the front, and fetches the answers from other devices.
  act(() => device.state('background'));
  await phone.wait();
  act(() => device.state('active'));
  await phone.wait();
  await phone.press('SALVAR');
  await phone.handIn();
  expect(phone.look()).toContain('entregue');
  const held = line.school.state.answers.find((one) => one.activity_id === id && one.is_final);
  expect(held?.photo_uris).toHaveLength(2);
});

const lines = 'Não\na) 2\nb) 👍';

test.each<[string, ActivityType, AnswerKind, object]>([
  ['lines', 'homework', 'text', { text_answer: `2\n\n${lines}` }],
  ['lines without a line', 'homework', 'text', { text_answer: `2\n\n${lines}` }],
  ['lines of an assignment', 'assignment', 'text', { text_answer: `2\n\n${lines}` }],
  ['a photo', 'homework', 'photo', { photo_uris: [expect.any(String), expect.any(String)] }],
  ['a photo of an assignment', 'assignment', 'photo', { photo_uris: [expect.any(String), expect.any(String)] }],
])('%s left for later on the tablet stay when the phone hands in', async (what, type, answerKind, held) => {
  const line = openLine();
  const { id } = giveActivity(line, type, { answerKind });
  const [tablet, phone] = [await openStudentDevice(line, id), await openStudentDevice(line, id)];
  const answer = async (student: typeof phone, text: string) => {
    await student.begin();
    await (answerKind === 'photo' ? student.takePhoto() : student.write(text));
  };
  tablet.setOnline(what !== 'lines without a line');
  await answer(tablet, lines);
  expect(await tablet.leave()).toBe(true);
  tablet.setOnline(true);
  await answer(phone, '2');
  await phone.handIn();
  expect(phone.look()).toContain('entregue');

  await tablet.press('Início');
  await tablet.begin();
  await tablet.handIn();
  expect(tablet.look()).toContain('entregue');
  expect(line.school.state.answers.filter((one) => one.activity_id === id && one.is_final)).toMatchObject([held]);
});

test('of two choices the later one counts, though the school tells its times without a zone', async () => {
  const line = openLine();
  const homework = giveActivity(line, 'homework', { exercises: 2 });
  homework.exercise_ids.pop();
  const [tablet, phone] = [await openStudentDevice(line, homework.id), await openStudentDevice(line, homework.id)];
  await phone.begin();
  await tablet.begin();
  await tablet.press(/^Chá coado/);
  await tablet.handIn();
  const getHeld = () => line.school.state.answers.find((one) => one.activity_id === homework.id && one.is_final);
  const earlier = getHeld();
  Object.assign(earlier ?? {}, { recorded_at: earlier?.recorded_at.replace('Z', '') });

  await phone.press(/^Salada/);
  await phone.handIn();
  expect(phone.look()).toContain('entregue');
  expect(getHeld()?.choice_id).not.toBe(earlier?.choice_id);
});

test.each<[Fault, string]>([
  [{ kind: 'lost request' }, 'problemas com a sua internet'],
  [{ kind: 'slow reply', ms: 20_000 }, 'entregue'],
  [{ kind: 'refusal', status: 500 }, 'entregue'],
])('after %j to its look at the school a hand-in goes over no text from elsewhere', async (fault, words) => {
  const line = openLine();
  const { id } = giveActivity(line, 'homework');
  const [tablet, phone] = [await openStudentDevice(line, id), await openStudentDevice(line, id)];
  await phone.begin();
  await tablet.begin();
  await tablet.write('12');
  await tablet.handIn();
  await phone.write('2');
  line.fault(fault, '/activities/for-me');
  await phone.handIn();
  await phone.wait(25_000);
  expect(phone.look()).toContain(words);
  if (words !== 'entregue') await phone.press('Tentar novamente');
  expect(phone.look()).toContain('entregue');
  expect(line.school.state.answers.map((one) => one.text_answer)).toContain('12\n\n2');
});

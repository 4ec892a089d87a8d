import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { openLine } from '@/actions/testing/openLine';
import { device } from '@/platform/pretend/pretend';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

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
  // Whoever comes back from the camera comes back to the app: it asks for news.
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

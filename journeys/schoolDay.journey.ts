/*
 * Plays a school day on three devices: a student's phone, a teacher's tablet and a coordinator's
 * device. The teacher gives homework and later writes a notice, and the others have to see the
 * news when their app comes back to the front. Their lists are open before anything new is given,
 * so the test covers the renewal of a list and not its first load.
 */
import { after, before, test } from 'node:test';
import dayjs from 'dayjs';
import type { Page } from 'playwright-core';
import { asPerson } from './asPerson';
import { device, opened, school } from './place';
import { openClass, openTab, press, seen, settle, signIn } from './steps';
import { type Device, newDevice, tablet } from './support';
import { write } from './touch';

const homework = 'Lição de hoje';
const notice = 'A prova mudou para amanhã';

let teacher: Device;
let coordinator: Device;
before(async () => {
  // The shared device and the school have to be ready first, since the school's address is needed
  // right after.
  await opened;
  [teacher, coordinator] = await Promise.all([newDevice(tablet), newDevice()]);
  for (const { page } of [teacher, coordinator]) await page.goto(school.address);
});
after(() => Promise.all([teacher.close(), coordinator.close()]));

/** Takes the phone out of the pocket after some seconds: what has just come would not be asked for again. */
async function lookAgain(page: Page) {
  await settle(page);
  await page.evaluate(() => window.device.state('background'));
  // The seconds count only once the running requests have ended, because what came less than some
  // seconds ago isn't asked for again.
  await page.waitForTimeout(3500);
  await page.evaluate(() => window.device.state('active'));
}

test('what a teacher gives and writes stands before the class and the coordinator at their next look', async () => {
  await Promise.all([signIn(device.page, 'lia'), signIn(teacher.page, 'caio'), signIn(coordinator.page, 'rosa')]);
  await openTab(device.page, 'homework');
  await press(device.page, 'VER ATIVIDADES');
  await coordinator.page.getByText('VER TODAS AS ATIVIDADES').first().tap();
  // Makes sure that the coordinator's list is drawn before the homework exists.
  await seen(coordinator.page.getByText('6º A', { exact: true })).waitFor();

  const caio = await asPerson(school.address, 'caio');
  // One homework for each list: the student's begins with what ends first, the coordinator's with the end of the month.
  for (const end of [dayjs().add(5, 'minute'), dayjs().endOf('month')]) {
    // Both carry the same title, so one search fits both devices, whichever of the two a list
    // shows first.
    await caio.giveAnew('A água da sua casa', { title: homework, end_date: end.format('YYYY-MM-DDTHH:mm:ss') });
  }
  for (const { page } of [device, coordinator]) {
    await lookAgain(page);
    await seen(page.getByText(homework)).waitFor();
  }

  await device.page.evaluate(() => window.device.back());
  await openTab(device.page, 'student-groups');
  await press(device.page, 'Ciências 6º ano');
  // The student has the wall open before the notice is written, and then does nothing but look
  // again.
  await seen(device.page.getByText('Mural', { exact: true })).waitFor();
  await openClass(teacher.page, '6º A');
  await press(teacher.page, 'Criar');
  await press(teacher.page, 'Recado');
  await write(teacher.page.getByLabel('Título'), 'Prova');
  await write(teacher.page.getByLabel('Mensagem para a turma'), notice);
  await press(teacher.page, 'ENVIAR');
  // Waits for the notice in the teacher's own app; a student who looked sooner could miss it.
  await seen(teacher.page.getByText(notice)).waitFor();
  await lookAgain(device.page);
  await seen(device.page.getByText(notice)).waitFor();
});

/*
 * Opens the reports of a student's activities with a network, without one, and while the school
 * refuses part of the requests. The tests share one device that signs in once, and their order
 * matters: the second expects a report that the first has already read. Each ends with `goHome`,
 * because `openReport` sets out from the tabs of the home.
 */
import { before, test } from 'node:test';
import { openReport, restsAt } from './activitySteps';
import { device, opened, school } from './place';
import { press, seen, settle, shows, signIn } from './steps';

before(async () => {
  await opened;
  await signIn(device.page, 'lia');
});

/**
 * Goes back by way of the subject's list, and waits for each screen before the next press, so that
 * a press can't hit the screen being left.
 */
async function goHome() {
  await press(device.page, 'Voltar');
  await shows(device.page, 'HomeworkBySyllabus');
  await seen(device.page.getByRole('button', { name: 'Voltar à tela anterior' })).tap();
  await shows(device.page, 'Home');
}

test('a question of the report opens, and leads back to it', async () => {
  const { page } = device;
  await openReport(page, 'Ciências 6º ano', 'O ciclo da água');
  await seen(page.getByRole('button', { name: 'Acessar questão 02' })).tap();
  await restsAt(page, 2);
  await seen(page.getByRole('button', { name: 'Voltar à tela anterior' })).tap();
  // `nth` counts from zero, so this waits for the third such text; the first alone could stand
  // there before the report is whole.
  await page.getByText('100% de acerto').nth(2).waitFor();
  await goHome();
});

test('without a network a report is whole once it was read, and any other one shows its grade', async () => {
  const { page } = device;
  await settle(page);
  await page.goto(`${school.address}?network=none`);
  await openReport(page, 'Ciências 6º ano', 'O ciclo da água');
  await page.getByText('100% de acerto').nth(2).waitFor();
  await goHome();

  await openReport(page, 'História 6º ano', 'Prova: as fontes da História');
  await page.getByText('10,0/10,0').waitFor();
  await seen(page.getByText('Tentar novamente')).waitFor();
  // Nothing is pressed after the network returns: the report has to fetch its missing points by
  // itself.
  await page.evaluate(() => window.device.network('wifi'));
  await page.getByText('4,0 de 4,0 pontos').waitFor();
  await goHome();
});

test('a school that refuses costs the report its questions alone, until one press', async () => {
  const { page } = device;
  // Both paths answer 503 until `clear` is called, while other requests are still served, so the
  // grade can arrive without the questions.
  for (const path of ['/learning-objects/', '/exercise']) school.control.fault({ path, kind: 'fail', status: 503 });
  await openReport(page, 'História 6º ano', 'Pistas do passado');
  await page.getByText(/questões corrigidas$/).waitFor();
  await seen(page.getByText('Tentar novamente')).waitFor();
  await settle(page); // every request has failed by then
  school.control.clear();
  await press(page, 'Tentar novamente');
  await seen(page.getByRole('button', { name: 'Acessar questão 02' })).waitFor();
  await goHome();
});

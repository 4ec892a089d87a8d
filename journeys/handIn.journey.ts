import assert from 'node:assert/strict';
import { test } from 'node:test';
import { begin, choose, goTo, inView, openCard, openCover, restsAt, writeAnswer } from './activitySteps';
import { asPerson } from './asPerson';
import { device, school } from './place';
import { back, holdBack, press, seen, signIn } from './steps';

const title = 'A água da sua casa';

test('a text that is corrected while it is on its way is what the teacher reads', async () => {
  const { page } = device;
  const teacher = await asPerson(school.address, 'caio');
  const readOwn = async () => (await teacher.readReport(title)).filter((text) => /^(Um|Dois)$/.test(text));
  await signIn(page, 'lia');
  await openCover(page, title);
  await begin(page);
  await choose(page);
  await goTo(page, 2);
  await restsAt(page, 2);
  await writeAnswer(page, 'Um');

  const letThrough = await holdBack(page, /\/answers/);
  await seen(page.getByTestId('submit-btn')).tap();
  await page.getByText('Enviando a sua atividade...').waitFor();
  await back(page);
  await openCard(page, title);
  await begin(page);
  await goTo(page, 2);
  await restsAt(page, 2);
  await (await inView(page, page.getByText('EDITAR', { exact: true }))).tap();
  await page.getByLabel('Sua resposta').fill('Dois');
  assert.equal((await readOwn()).includes('Um'), false, 'The first text should still be on its way');
  await seen(page.getByTestId('submit-btn')).tap();
  letThrough();
  await page.getByText('Atividade entregue').waitFor();
  assert.deepEqual(await readOwn(), ['Dois']);
  await press(page, 'Continuar');
});

test('"Entregar" leads to a question that the teacher has added meanwhile', async () => {
  const { page } = device;
  const teacher = await asPerson(school.address, 'caio');
  const { exercise_ids: ids } = await teacher.find(title);
  const grown = 'Uma pergunta a mais';
  const id = await teacher.giveAnew(title, { title: grown, exercise_ids: ids.slice(0, 1) });
  await page.reload();
  await openCover(page, grown);
  await begin(page);
  await choose(page);
  await teacher.giveAnew(title, { id, title: grown, exercise_ids: ids });
  await seen(page.getByTestId('submit-btn')).tap();
  await page.getByText('Lia, falta responder 1 questão').waitFor();
  await goTo(page, 2);
  await restsAt(page, 2);
  await writeAnswer(page, 'O óleo fica em cima');
  await seen(page.getByTestId('submit-btn')).tap();
  await page.getByText('Atividade entregue').waitFor();
  assert.deepEqual(await teacher.readReport(grown), ['O óleo fica em cima']);
});

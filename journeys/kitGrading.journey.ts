import { test } from 'node:test';
import { seeAboveKeyboard, showKeyboard } from './keyboard';
import { openKit } from './kitPage';
import { phone } from './support';

test('a teacher comments and grades above the keyboard, by finger and by mouse', async () => {
  const page = await openKit({});
  await page.setViewportSize(phone);
  await page.getByText('CORREÇÃO').tap();
  const panels = page.getByTestId('piece-AnswerGrading');

  await panels.getByText('COMENTAR', { exact: true }).nth(2).tap();
  await showKeyboard(page, 344);
  const save = panels.getByText('SALVAR COMENTÁRIO');
  await seeAboveKeyboard(save, 'an empty comment');
  for (let line = 1; line <= 8; line += 1) await page.keyboard.type(`linha ${line}\n`);
  await seeAboveKeyboard(save, 'eight lines');
  await save.click();
  await panels.getByText('linha 8').waitFor();
  await page.locator('textarea').waitFor({ state: 'detached' });

  await panels.getByText('Outro...').first().tap();
  const confirm = panels.getByText('Confirmar');
  await confirm.waitFor();
  await page.keyboard.type('30');
  await seeAboveKeyboard(confirm, 'a grade of the teacher’s own');
  await confirm.click();
  await panels.getByText('30%', { exact: true }).first().waitFor();
});

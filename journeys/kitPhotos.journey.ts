import assert from 'node:assert/strict';
import { test } from 'node:test';
import { openKit } from './kitPage';
import { look } from './photoSteps';

test('whoever removes the last photo of an answer sees the one before it, and at the end that none is left', async () => {
  const page = await openKit({});
  await page.getByText('Mídia').tap();
  const remove = page.getByRole('button', { name: 'Excluir' });
  await page.getByAltText('Foto 2 de 2').waitFor();
  await remove.tap();
  assert.equal(await look(page), 'Foto 1, 0.9, bars'); // the kit leaves a margin
  await remove.tap();
  await page.getByText('Você possui 0 fotos :(').waitFor();
  await page.getByRole('button', { name: 'Abrir câmera para tirar foto' }).tap();
  await page.getByAltText('Foto 1 de 1').waitFor();
});

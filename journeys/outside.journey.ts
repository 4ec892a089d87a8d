import assert from 'node:assert/strict';
import { test } from 'node:test';
import { newDevice, openSchool } from './support';
import { write } from './touch';

test('a journey fails once an outside service hears a name, a token or what was typed', async (t) => {
  const school = await openSchool();
  t.after(school.close);
  const { page, close } = await newDevice();
  await page.goto(school.address);
  const typed = 'Tenho medo de ir para a escola';
  await write(page.getByTestId('username-input'), typed);
  const tell = (text: string) =>
    page.evaluate((told) => void window.device.told.push({ service: 'test', call: 'track', args: [told] }), text);
  await tell('Lista de exercícios');
  await tell(`Comentário: ${typed}`);
  await page.reload();
  await tell('lia@beira-rio.example');
  await assert.rejects(
    close(),
    ({ message }: Error) => [typed, 'lia@', 'Lista'].map((text) => message.includes(text)).join() === 'true,true,false',
  );
});

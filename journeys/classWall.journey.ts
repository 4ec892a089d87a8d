import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { opened, school } from './place';
import { back, openTab, signIn } from './steps';
import { newDevice, tablet } from './support';
import { write } from './touch';

const smallPhone = { width: 360, height: 740 };
const seen = (page: Page, text: string | RegExp) => page.getByText(text).locator('visible=true').first();

async function openClasses(username: string, viewport: typeof smallPhone) {
  await opened;
  const device = await newDevice(viewport);
  await device.page.goto(school.address);
  await signIn(device.page, username);
  await openTab(device.page, 'student-groups');
  return device;
}

for (const [name, size] of Object.entries({ phone: smallPhone, tablet })) {
  test(`a teacher writes on the wall of a class, and a student finds it there, on a ${name}`, async (t) => {
    // A pasted address is one long word.
    const title = name === 'phone' ? 'https://beira-rio.example/semana_da_agua_no_rio_inteiro' : 'Prova na terça';
    const caio = await openClasses('caio', size);
    t.after(caio.close);
    await seen(caio.page, /^6º A$/).tap();
    await seen(caio.page, 'Criar').tap();
    await caio.page.getByText('Recado', { exact: true }).tap();
    await write(caio.page.getByLabel('Título'), title);
    await seen(caio.page, 'ENVIAR').tap();
    await seen(caio.page, 'Postagem criada com sucesso').waitFor();
    await seen(caio.page, title).waitFor();
    const menu = await caio.page.getByLabel('Mais opções').locator('visible=true').first().boundingBox();
    assert.ok(menu && menu.x + menu.width <= size.width, 'The menu of the post has left the screen');

    const lia = await openClasses('lia', size);
    t.after(lia.close);
    await seen(lia.page, /^\d novos?$/).waitFor();
    await seen(lia.page, 'Ciências 6º ano').tap();
    await seen(lia.page, title).waitFor();
    await back(lia.page);
    await seen(lia.page, '- Nada novo por aqui :)').waitFor();
  });
}

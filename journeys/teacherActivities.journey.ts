import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { cardOf, findCard } from './activitySteps';
import { asPerson } from './asPerson';
import { school } from './place';
import { openClass, openTab, press, seen, signIn } from './steps';
import { newDevice, tablet } from './support';

const phone = { width: 360, height: 740 };

const readScroll = (page: Page) =>
  page.evaluate(() => Math.max(...Array.from(document.querySelectorAll('div'), ({ scrollTop }) => scrollTop)));

async function choose(page: Page, title: string, option: string) {
  await (await findCard(page, title)).getByTestId('kebab').tap();
  await press(page, option);
}

const answer = (page: Page, text: string) =>
  page.waitForFunction((button) => {
    if (window.device.alerts.length === 0) return false;
    window.device.press(button);
    return true;
  }, text);

for (const [size, viewport] of Object.entries({ 'a phone': phone, 'a tablet': tablet })) {
  test(`on ${size} a teacher moves a date, ends an activity, exports one and deletes a draft`, async (t) => {
    const titles = { moved: `Mudar ${size}`, ended: `Encerrar ${size}`, draft: `Rascunho ${size}` };
    const teacher = await asPerson(school.address, 'caio');
    for (const title of [titles.moved, titles.ended]) await teacher.giveAnew('A água da sua casa', { title });
    await teacher.giveAnew('A água da sua casa', { title: titles.draft, is_draft: true });

    const { page, context, close } = await newDevice(viewport);
    t.after(close);
    await page.goto(school.address);
    await signIn(page, 'caio');
    await openClass(page, '6º A');
    await press(page, 'Atividades');

    await choose(page, titles.draft, 'Excluir rascunho');
    await cardOf(page, titles.draft).waitFor({ state: 'detached' });

    // The card stands in the middle: at the upper edge the list would scroll back by its height as it moves down.
    await choose(page, titles.moved, 'Editar prazo');
    const place = await readScroll(page);
    await seen(page.getByTestId('touchable-end')).tap();
    const days = page.getByRole('button', { name: / de \d{4}$/ }).and(page.locator(':enabled'));
    const day = await days.last().getAttribute('aria-label');
    await days.last().tap();
    await press(page, 'Confirmar datas');
    await page.getByText('O prazo foi editado com sucesso').waitFor();
    const date =
      day
        ?.split(', ')[1]
        ?.replace(/^(\d) /, '0$1 ')
        .replace(/ de (...).*/, ' $1') ?? '';
    // The list stays where it was, or follows the card, which has moved down.
    assert.ok(place > 0 && (await readScroll(page)) >= place);
    await (await findCard(page, titles.moved)).getByText(date).waitFor();

    await choose(page, titles.moved, 'Exportar atividade');
    const [consent] = await Promise.all([context.waitForEvent('page'), press(page, 'Exportar Agora')]);
    await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
    await page.getByText('Atividade exportada').waitFor();
    await press(page, 'Fechar');

    await page.getByText('Atividade exportada').waitFor({ state: 'detached' });
    await page.evaluate(() => {
      for (const list of document.querySelectorAll('div')) list.scrollTop = 0;
    });
    await choose(page, titles.ended, 'Encerrar atividade');
    await answer(page, 'Encerrar');
    await page.getByText('A atividade foi encerrada com sucesso').waitFor();
    await (await findCard(page, titles.ended)).getByText('Encerrada').waitFor();

    const { page: student, close: closeStudent } = await newDevice(viewport);
    t.after(closeStudent);
    await student.goto(school.address);
    await signIn(student, 'lia');
    await openTab(student, 'homework');
    await press(student, 'Ciências 6º ano');
    await (await findCard(student, titles.moved)).getByText(date).waitFor();
    assert.equal(await cardOf(student, titles.draft).count(), 0);
  });
}

import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openTab, settle, signIn } from './steps';
import { newDevice, openSchool, tablet } from './support';
import { newFingers, pass } from './touch';

let school: Awaited<ReturnType<typeof openSchool>>;
before(async () => {
  school = await openSchool();
});
after(() => school.close());

const phone = { width: 360, height: 740 };
const title = 'Ciências 6º ano';
const press = (page: Page, text: string) => page.getByText(text, { exact: true }).last().tap();

/** What the school holds: the titles of each period, with their lessons. */
const readHeld = (page: Page) =>
  page.evaluate(async (planTitle) => {
    const { user, collections } = window.store.getState();
    const reply = await fetch('/platform/syllabi?year=all', { headers: { Authorization: user.token ?? '' } });
    const plans: { display_name: string; collection_id: string; periods: Period[] }[] = await reply.json();
    type Period = { chapter_plans: { chapter_id: string; duration: number | null }[] };
    const plan = plans.find(({ display_name }) => display_name === planTitle);
    const book = collections.objects[plan?.collection_id ?? '']?.chapterDescriptions ?? [];
    return plan?.periods.map(({ chapter_plans }) =>
      chapter_plans.map(({ chapter_id, duration }) => `${book.find(({ id }) => id === chapter_id)?.title} ${duration}`),
    );
  }, title);

async function openPlans(page: Page, username = 'caio') {
  await page.goto(school.address);
  await signIn(page, username);
  await openTab(page, 'profile');
  await press(page, 'Meu planejamento');
  await page.getByText('Planejamentos', { exact: true }).last().waitFor();
  await settle(page);
}

for (const [name, viewport, added, removed] of [
  ['phone', phone, 'De onde vem a luz da tomada', 'Misturas por toda parte'],
  ['tablet', tablet, 'Misturas por toda parte', 'Água debaixo da terra'],
] as const) {
  test(`on a ${name} a teacher plans, saves and exports, and the school holds just that`, async (t) => {
    const { page, close } = await newDevice(viewport);
    t.after(close);
    await openPlans(page);
    await press(page, title);
    await page.getByText('SALVAR').waitFor();
    const before = await readHeld(page);
    const [first = [], second = [], third = []] = before ?? [];

    await press(page, 'ADICIONAR CAPÍTULOS');
    await page.getByPlaceholder(/^Digite o nome do capítulo/).fill(added.slice(0, 12).toLowerCase());
    await page.getByLabel(`Adicionar ${added}`).tap();
    await page.getByTestId('period-1').tap();
    await page.getByText('Banco de capítulos').waitFor({ state: 'detached' });
    await page.getByLabel(`Remover ${removed}`).tap();

    const card = page.getByTestId('plan-rows').getByText(added, { exact: true });
    await card.scrollIntoViewIfNeeded();
    await pass(page, 300);
    await page
      .getByTestId('plan-rows')
      .getByText(/AULAS?$/)
      .nth(first.length - 1)
      .tap();
    await press(page, '9 aulas');
    await page.getByTestId('plan-rows').getByText('9 AULAS', { exact: true }).first().waitFor();

    const next = page
      .getByTestId('plan-rows')
      .getByText(/^2º Trimestre/)
      .first();
    // A card that is dragged over the lower edge scrolls the list: the longer that takes, the further down it lands.
    await next.evaluate((row) => row.scrollIntoView({ block: 'center' }));
    await pass(page, 300);
    const [from, to] = [await card.boundingBox(), await next.boundingBox()];
    assert(from && to);
    const fingers = await newFingers(page);
    await fingers.down(1, { x: from.x + 20, y: from.y + from.height / 2 });
    await pass(page, 900);
    await fingers.move({ 1: { y: to.y + to.height / 2 - from.y } }, 500);
    await fingers.up(1);
    await pass(page, 400);

    await press(page, 'SALVAR');
    await press(page, 'EXPORTAR PARA O DRIVE');
    const [consent] = await Promise.all([page.context().waitForEvent('page'), press(page, 'Exportar agora')]);
    await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
    await page.getByText('Seu planejamento foi exportado para o Drive').waitFor();
    await press(page, 'Fechar');

    const isLeft = (one: string) => !one.startsWith(removed);
    assert.deepEqual(await readHeld(page), [first.filter(isLeft), [`${added} 9`, ...second], third]);
    await page.getByTestId('kebab').first().tap();
    await Promise.all([page.context().waitForEvent('page'), press(page, 'Abrir no Drive')]);
  });
}

test('plans are exported together, with the unit and the years that the sheet names', async (t) => {
  const { page, close } = await newDevice(phone);
  t.after(close);
  await openPlans(page, 'nara');
  const choose = async (what: string, ...names: string[]) => {
    await page.getByLabel(`Editar ${what}`).tap();
    for (const name of names) await page.getByRole('checkbox', { name, exact: true }).tap();
    await press(page, 'SALVAR');
    await page.getByText('Exportar planejamentos em massa').waitFor();
  };
  const read = async () => {
    const texts = await page.getByTestId('plans-to-export').innerText();
    return texts.split('\n').filter((text) => /[a-z]/i.test(text) && text !== 'EDITAR');
  };
  const send = async () => {
    const asked = page.waitForRequest((request) => request.url().endsWith('/syllabi-export'));
    await press(page, 'EXPORTAR PARA O DRIVE');
    const { school_unit_id, school_year_ids, calendar_year } = (await asked).postDataJSON();
    await press(page, 'ENTENDI');
    return { unit: school_unit_id, years: school_year_ids.length, calendarYear: calendar_year };
  };

  await press(page, 'Exportar');
  const all = 'Todos os anos/séries';
  assert.deepEqual(await read(), ['Centro', all]);
  await choose('anos/séries', '6° ano');
  assert.deepEqual(await read(), ['Centro', '9° ano,1ª série']);
  const [consent] = await Promise.all([page.context().waitForEvent('page'), press(page, 'EXPORTAR PARA O DRIVE')]);
  await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
  await press(page, 'ENTENDI');

  // With no year chosen, all years of the chosen unit are exported.
  const row = 'TODOS OS  ANOS/SÉRIES';
  await press(page, 'Exportar');
  await choose('anos/séries', row, row);
  assert.deepEqual(await read(), ['Centro', all]);
  const ofCentro = await send();
  await press(page, 'Exportar');
  await choose('unidade', 'Ilha');
  assert.deepEqual(await read(), ['Ilha', all]);
  const ofIlha = await send();
  assert.notEqual(ofIlha.unit, ofCentro.unit);
  assert(ofCentro.years > ofIlha.years && ofIlha.years > 0);
  assert.equal(ofIlha.calendarYear, new Date().getFullYear());
});

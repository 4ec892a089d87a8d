import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { noteArrives, openChapter } from './chapterSteps';
import { device, opened, school } from './place';
import { settle, signIn } from './steps';
import { type Device, newDevice, tablet } from './support';
import { hold } from './touch';

const title = 'Misturas por toda parte';
const marked = /Uma chuva forte deixou barrenta/;

/** Lia's answer, as the school holds it. */
const essay = 'Pedrinhas em cima, areia no meio e algodão embaixo.';

let other: Device;
before(async () => {
  await opened;
  other = await newDevice(tablet);
  await other.page.goto(school.address);
});
after(() => other.close());

/** Saves, as an app does in the moment after somebody closes it, and opens it again. */
async function openAgain(page: Page) {
  await page.evaluate(() => window.store.save());
  await page.reload();
  await openChapter(page, title);
}
const note = (page: Page) => page.getByTestId('text-input-comment');
async function save(page: Page) {
  await page.getByTestId('highlight-save-button').tap();
  await note(page).waitFor({ state: 'detached' });
}

test('two words on a second device stand below the essay that had not come to it', async () => {
  await signIn(device.page, 'lia');
  await openChapter(device.page, title);
  await device.page.getByText(essay).waitFor();
  // The school holds her answers back: on the other device the field looks empty.
  const letGo = school.control.hold({ path: '/by-me' });
  await signIn(other.page, 'lia');
  await openChapter(other.page, title);
  await other.page.getByText('Responda aqui ou no seu caderno...').first().tap();
  await other.page.getByLabel('Sua resposta').pressSequentially('E carvão.');
  await other.page.getByText('SALVAR RESPOSTA').first().tap();
  letGo();

  const both = new RegExp(`^${essay}\\s+E carvão\\.$`);
  await other.page.getByText(both).waitFor();
  await openAgain(device.page);
  await device.page.getByText(both).waitFor();
});

test('so does a word on a note that another device has changed meanwhile', async () => {
  await hold(device.page.getByText(marked));
  await note(device.page).pressSequentially('Trazer o pano');
  await Promise.all([noteArrives(device.page, 'Trazer o pano'), save(device.page)]);
  await openAgain(other.page);
  await settle(other.page); // otherwise its own request would be held back
  const letGo = school.control.hold({ path: '/highlights/all', times: 1 });
  await openAgain(device.page);
  await other.page.getByText(marked).tap();
  await note(other.page).pressSequentially(' e areia');
  await Promise.all([noteArrives(other.page, 'Trazer o pano e areia'), save(other.page)]);

  const both = 'Trazer o pano e areia\n\nTrazer o pano!';
  await device.page.getByText(marked).tap();
  await note(device.page).pressSequentially('!');
  await Promise.all([noteArrives(device.page, both), save(device.page).then(letGo)]);
  for (const { page } of [device, other]) {
    await openAgain(page);
    await page.waitForFunction(
      (text) => JSON.stringify(window.store.getState().chapterHighlightsResourceBySyllabusInterval).includes(text),
      JSON.stringify(both).slice(1, -1),
    );
    await page.getByText(marked).tap();
    assert.equal(await note(page).inputValue(), both);
    await save(page);
  }
});

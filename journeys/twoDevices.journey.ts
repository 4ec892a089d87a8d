import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openChapter } from './chapterSteps';
import { device, opened, school } from './place';
import { signIn } from './steps';
import { type Device, newDevice, tablet } from './support';
import { hold } from './touch';

const title = 'Misturas por toda parte';
const marked = /Uma chuva forte deixou barrenta/;

/** By lia, as the school holds it. */
const essay = 'Pedrinhas em cima, areia no meio e algodão embaixo.';

let other: Device;
before(async () => {
  await opened;
  other = await newDevice(tablet);
  await other.page.goto(school.address);
});
after(() => other.close());

async function open(page: Page, username: string) {
  if (await page.getByTestId('login-btn').isVisible()) await signIn(page, username);
  else await page.reload();
  await openChapter(page, title);
  const tip = page.getByText('ENTENDI').first();
  await tip.tap({ timeout: 3000 }).catch(() => undefined);
}
const note = (page: Page) => page.getByTestId('text-input-comment');
async function save(page: Page) {
  await page.getByTestId('highlight-save-button').tap();
  await note(page).waitFor({ state: 'detached' });
}

test('two words on a second device stand below the essay that had not come to it', async () => {
  await open(device.page, 'lia');
  await device.page.getByText(essay).waitFor();
  // The school holds her answers back: on the other device the field looks empty.
  school.control.fault({ kind: 'slow', path: '/by-me', ms: 20_000, times: 1 });
  await open(other.page, 'lia');
  await other.page.getByText('Responda aqui ou no seu caderno...').first().tap();
  await other.page.getByLabel('Sua resposta').pressSequentially('E carvão.');
  await other.page.getByText('SALVAR RESPOSTA').first().tap();

  const both = new RegExp(`^${essay}\\s+E carvão\\.$`);
  await other.page.getByText(both).waitFor();
  await open(device.page, 'lia');
  await device.page.getByText(both).waitFor();
});

test('so does a word on a note that another device has changed meanwhile', async () => {
  await hold(device.page.getByText(marked));
  await note(device.page).pressSequentially('Trazer o pano');
  await save(device.page);
  await open(other.page, 'lia');
  school.control.fault({ kind: 'slow', path: '/highlights/all', ms: 20_000, times: 1 });
  await open(device.page, 'lia');
  await other.page.getByText(marked).tap();
  await note(other.page).pressSequentially(' e areia');
  await save(other.page);

  await device.page.getByText(marked).tap();
  await note(device.page).pressSequentially('!');
  await save(device.page);
  const both = 'Trazer o pano e areia\n\nTrazer o pano!';
  for (const { page } of [device, other]) {
    await open(page, 'lia');
    await page.waitForFunction(
      (text) => JSON.stringify(window.store.getState().chapterHighlightsResourceBySyllabusInterval).includes(text),
      JSON.stringify(both).slice(1, -1),
    );
    await page.getByText(marked).tap();
    assert.equal(await note(page).inputValue(), both);
    await save(page);
  }
});

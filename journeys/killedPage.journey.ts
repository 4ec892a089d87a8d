import assert from 'node:assert/strict';
import { test } from 'node:test';
import { chunk } from 'es-toolkit';
import type { Page } from 'playwright-core';
import type { AppAction } from '../src/store/actionTable';
import { workOnEveryPath } from '../src/store/persistence/testing/workOnEveryPath';
import { device, school } from './place';
import { signIn } from './steps';

const kills = 20;
const longestLossMs = 1000;
/** How long the page takes to open where nothing else runs. On a busy machine everything takes longer. */
const usualOpeningMs = 800;

/**
 * Changes all saved paths of the state in rounds, a few at a time, until the page dies. Returns when each complete
 * round began. On a slow machine the changes come more slowly: otherwise saving could never catch up with them.
 */
async function keepWorking(page: Page, slowness: number): Promise<number[]> {
  const rounds: number[] = [];
  for (;;) {
    const startedAt = Date.now();
    for (const actions of chunk<object>(workOnEveryPath(`round-${startedAt}`), 8)) {
      try {
        await page.evaluate((some) => {
          for (const action of some) window.store.dispatch(action as AppAction);
        }, actions);
        await page.waitForTimeout(20 * slowness);
      } catch {
        return rounds;
      }
    }
    rounds.push(startedAt);
  }
}

/** Kills the page, and gives the time of that. */
async function kill(page: Page): Promise<number> {
  const died = page.waitForEvent('crash');
  const debug = await device.context.newCDPSession(page);
  const at = Date.now();
  debug.send('Page.crash').catch(() => undefined);
  await died;
  return at;
}

/** Each saved path, with the text of its file and its value in the state. */
const readSaved = (page: Page) =>
  page.evaluate(async () => {
    const device = await navigator.storage.getDirectory();
    const saved: { path: string; file: string; value: string }[] = [];
    const documents = await device.getDirectoryHandle('documents');
    for (const storage of [documents, await documents.getDirectoryHandle('fetched')]) {
      for await (const entry of (await storage.getDirectoryHandle('app.tavrin.TVR.redux-storage')).values()) {
        if (entry.kind === 'directory') continue;
        const path = entry.name.slice('vn.'.length, -'.json'.length);
        const { getState } = window.store;
        const value = path.split('.').reduce<unknown>((part, name) => Reflect.get(Object(part), name), getState());
        // The app may be replacing the file just now.
        const file = await entry
          .getFile()
          .then((one) => one.text())
          .catch(() => '');
        saved.push({ path, file, value: JSON.stringify(value) });
      }
    }
    return saved;
  });

const readToken = (page: Page) => page.evaluate(() => window.store.getState().user.getBearerTokenValue());

test('a page that is killed again and again keeps its user, and loses no more than the last second', async () => {
  let { page } = device;
  await signIn(page, 'lia');
  const token = await readToken(page);
  const secrets = [token, '"beira-rio"', 'google-token', 'code-of-rui'];

  const held = new Map<string, number>();
  let slowness = 1;
  for (let count = 0; count < kills; count += 1) {
    const work = keepWorking(page, slowness);
    await page.waitForTimeout((500 + Math.random() * 1000) * slowness);
    const killedAt = await kill(page);
    const rounds = await work;

    const next = await device.context.newPage();
    await page.close();
    page = next;
    const openedAt = Date.now();
    await page.goto(`${school.address}?network=none`);
    await page.waitForFunction(() => window.app && window.store);
    const slownessBefore = slowness;
    slowness = Math.max(1, (Date.now() - openedAt) / usualOpeningMs);
    assert.equal(await readToken(page), token);

    const longestLoss = longestLossMs * Math.max(slownessBefore, slowness);
    const due = rounds.findLast((startedAt) => startedAt <= killedAt - longestLoss) ?? 0;
    for (const { path, file, value } of await readSaved(page)) {
      // Some values never hold the name of a round. Where one has been saved, no older one may come back.
      const round = Math.max(
        0,
        ...Array.from(String(value).matchAll(/round-(\d+)/g), ([, startedAt]) => Number(startedAt)),
      );
      assert.ok(
        (!round && !held.has(path)) || round >= Math.max(due, held.get(path) ?? 0),
        `${path} lost ${killedAt - round} ms`,
      );
      if (round) held.set(path, round);
      for (const secret of secrets) assert.ok(!file.includes(secret), `${path} holds ${secret}`);
    }
  }
  assert.ok(held.size > 30, `${held.size} paths were saved`);
});

import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import type { AppAction } from '../src/store/actionTable';
import { device, school } from './place';
import { settle, signIn } from './steps';

const answer = 'A água do chá evapora';
const mark = '<p>Misturas homogêneas</p>';

/** Answers an exercise of a chapter, and marks a paragraph of it. */
const work = (page: Page) =>
  page.evaluate(
    ([textAnswer = '', content = '']) => {
      const { syllabiResource, syllabusIntervalsResource, user } = window.store.getState();
      const syllabus = syllabiResource.data?.[0];
      const chapterId = syllabus?.periods[0]?.chapterPlans[0]?.chapterId ?? '';
      const syllabusInterval = syllabusIntervalsResource.data?.find(({ syllabusIds }) =>
        syllabusIds.includes(syllabus?.id ?? ''),
      );
      if (!syllabusInterval) throw new Error('The student has no syllabus');
      const ids = { activityId: chapterId, exerciseId: 'e-1', questionId: null, memberId: user.membershipId };
      const place = { chapterId, syllabusId: syllabus?.id, syllabusInterval };
      const range = { highlightedPart: null, initialIndex: null, finalIndex: null, shared: false, color: 'yellow' };
      const highlight = { highlightId: crypto.randomUUID(), content, ...place, ...range };
      window.store.dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...ids, textAnswer } });
      window.store.dispatch({ type: 'CREATE_CHAPTER_HIGHLIGHT', ...highlight } as AppAction);
      return chapterId;
    },
    [answer, mark],
  );

async function signOut(page: Page) {
  await page.getByTestId('home-tab-profile').tap();
  await page.getByTestId('logout-btn').tap();
  await page.getByTestId('username-input').waitFor();
}

/** What the device has saved, by path. */
async function readSaved(page: Page) {
  await page.evaluate(() => window.store.save());
  return page.evaluate(async () => {
    const texts: Record<string, string> = {};
    const folders = [await navigator.storage.getDirectory()];
    for (const folder of folders) {
      for await (const entry of folder.values()) {
        if (entry.kind === 'directory') folders.push(entry);
        else {
          // The app may be replacing the file just now.
          const text = entry.getFile().then((file) => file.text());
          texts[entry.name] = await text.catch(() => '');
        }
      }
    }
    return texts;
  });
}

const filesWith = (saved: Record<string, string>, text: string) =>
  Object.keys(saved).filter((name) => saved[name]?.includes(text));

/** How often the school has the answer and the highlight. */
async function countAtSchool(token: string, chapterId: string) {
  const ask = async (path: string): Promise<object[]> =>
    (await fetch(`${school.address}/platform${path}`, { headers: { Authorization: `Bearer ${token}` } })).json();
  const [answers, highlights] = await Promise.all([
    ask(`/chapter-answers/${chapterId}/by-me`),
    ask('/highlights/all-i-have-access'),
  ]);
  const count = (records: object[], text: string) => records.filter((one) => Object.values(one).includes(text)).length;
  return `${count(answers, answer)} and ${count(highlights, mark)}`;
}

test('what a student did without a line outlives a sign-out, is nobody else’s, and arrives once', async () => {
  const { page } = device;
  const sent: string[] = [];
  page.on('request', (request) => sent.push(`${request.url()} ${request.postData() ?? ''}`));
  const isSent = () => sent.some((text) => text.includes(answer) || text.includes(mark));

  await signIn(page, 'lia');
  await page.waitForFunction(() => {
    const { syllabiResource, syllabusIntervalsResource } = window.store.getState();
    return syllabiResource.data?.length && syllabusIntervalsResource.data?.length;
  });
  const { membershipId, token } = await page.evaluate(() => {
    const { user } = window.store.getState();
    return { membershipId: user.membershipId, token: user.getBearerTokenValue() ?? '' };
  });
  await page.evaluate(() => window.device.network('none'));
  const chapterId = await work(page);
  await signOut(page);

  const saved = await readSaved(page);
  assert.deepEqual(filesWith(saved, answer), ['vn.setAside.json']);
  assert.deepEqual(Object.keys(JSON.parse(saved['vn.setAside.json'] ?? '')['@saved']), [membershipId]);
  for (const secret of [token, 'beira-rio"', 'code-of'])
    assert.deepEqual([secret, filesWith(saved, secret)], [secret, []]);

  await page.evaluate(() => window.device.network('wifi'));
  await signIn(page, 'davi');
  await settle(page);
  const ofDavi = await page.evaluate(() => {
    const { setAside, ...state } = window.store.getState();
    return JSON.stringify(state);
  });
  assert.equal(ofDavi.includes(answer) || ofDavi.includes(mark), false);
  assert.deepEqual(filesWith(await readSaved(page), answer), ['vn.setAside.json']);
  await signOut(page);
  assert.deepEqual([isSent(), await countAtSchool(token, chapterId)], [false, '0 and 0']);

  await signIn(page, 'lia');
  while ((await countAtSchool(token, chapterId)) !== '1 and 1') await page.waitForTimeout(100);
  const ofLia = await page.evaluate(() => JSON.stringify(window.store.getState()));
  assert.ok(ofLia.includes(answer) && ofLia.includes(mark.slice(3, -4)));
  await settle(page);
  await page.reload();
  await page.waitForFunction(() => window.app);
  await settle(page);
  assert.equal(await countAtSchool(token, chapterId), '1 and 1');
  assert.deepEqual(await page.evaluate(() => window.store.getState().setAside), {});
});

test('the page of a web filter in front of the school signs nobody out', async () => {
  const { page } = device;
  const name = await page.evaluate(() => window.store.getState().user.name);
  await page.clock.install();
  const services = /\/(identity|platform|user-data|reports|cdn)\//;
  const headers = { 'Content-Type': 'text/html; charset=utf-8' };
  for (const status of [403, 200]) {
    await page.route(services, (route) => route.fulfill({ status, headers, body: '<html>Bloqueado</html>' }));
    await page.goto(school.address);
    await page.waitForFunction(() => window.app);
    for (const tab of ['homework', 'studentWeek', 'profile']) {
      await page.getByTestId(`home-tab-${tab}`).tap();
      await page.clock.runFor(10_000);
    }
    await page.getByText(name).first().waitFor();
    assert.equal(await page.getByText('Sua sessão expirou!').count(), 0);
    await page.unrouteAll({ behavior: 'ignoreErrors' });
  }
});

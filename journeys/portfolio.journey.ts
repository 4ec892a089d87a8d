import assert from 'node:assert/strict';
import { test } from 'node:test';
import { findNameless, findSmallTargets } from './reach';
import { signIn } from './steps';
import { newDevice, openSchool } from './support';
import { pass, swipe } from './touch';

for (const size of [
  { width: 360, height: 740 },
  { width: 1366, height: 1024 },
]) {
  test(`a small pupil turns five photos by thumbnail and by finger on a window ${size.width} wide`, async (t) => {
    const school = await openSchool();
    t.after(school.close);
    const { page, close } = await newDevice(size);
    t.after(close);
    await page.goto(school.address);
    await signIn(page, 'nico');
    await page.getByText('O varal da turma').waitFor();
    await pass(page, 1000); // the cards below come one after the other
    assert.deepEqual([await findNameless(page), await findSmallTargets(page)], [[], []]);
    await page.getByLabel('Acessar publicação: O diário do feijão').tap();

    const photo = (number: number) => page.getByLabel(`Ampliar foto ${number} de 5`);
    /** This photo must stand in the frame, and its thumbnail must be marked. */
    const expectShown = async (number: number) => {
      await page.locator(`[aria-label="Foto ${number} de 5"][aria-selected=true]`).waitFor();
      await pass(page, 1000);
      const { x = 0, width = 0 } = (await photo(number).boundingBox()) ?? {};
      assert.ok(Math.abs(x + width / 2 - size.width / 2) < 2, `photo ${number} stands at ${x}`);
    };
    await expectShown(1);
    assert.deepEqual([await findNameless(page), await findSmallTargets(page)], [[], []]);
    await page.getByLabel('Foto 4 de 5', { exact: true }).tap();
    await expectShown(4);
    // Over more than half the photo: a busy machine makes a slow drag of a swipe, and that has to go so far.
    await swipe(photo(4), { x: -350 });
    await expectShown(5);
    await page.setViewportSize({ width: size.height, height: size.width });
    await pass(page, 500);
    await page.setViewportSize(size);
    await expectShown(5);
    await photo(5).tap();
    await page.getByText('Foto', { exact: true }).waitFor();
  });
}

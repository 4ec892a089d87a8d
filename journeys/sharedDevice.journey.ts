import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { signIn } from './steps';
import { type Device, newDevice, openSchool } from './support';

let school: Awaited<ReturnType<typeof openSchool>>;
let device: Device;

before(async () => {
  school = await openSchool();
  device = await newDevice();
});
after(async () => {
  await device.close();
  await school.close();
});

async function showsTheTeacherAlone(page: Page) {
  await page.waitForLoadState('networkidle');
  await page.getByTestId('home-tab-profile').click();
  await page.getByText('Caio Bertolazzo Reis').waitFor();
  assert.equal(await page.getByText('Lia Moreira Sabino').count(), 0);
  const ofStudents = await page.evaluate(() => {
    const { classmates, studentActivitiesResource, user } = window.store.getState();
    return { username: user.username, classmates: classmates.objects, activities: studentActivitiesResource };
  });
  assert.deepEqual(ofStudents, { username: 'caio', classmates: {}, activities: {} });
}

test('a teacher who follows a student on a slow line finds nothing of theirs', async () => {
  const { page } = device;
  await page.goto(school.address);
  school.control.fault({ path: '/platform', kind: 'slow', ms: 1500 });
  await signIn(page, { username: 'lia', password: 'beira-rio' });
  await page.getByTestId('home-tab-profile').click();
  await page.getByTestId('logout-btn').click();
  await signIn(page, { username: 'caio', password: 'beira-rio' });
  await showsTheTeacherAlone(page);
  await page.reload();
  await showsTheTeacherAlone(page);
});

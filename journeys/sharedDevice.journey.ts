/*
 * Checks that a teacher who uses a device after a student finds nothing of hers, neither on the
 * screen nor in the store. It looks twice: right after the change, and after a reload.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { device, school } from './place';
import { settle, signIn } from './steps';

async function showsTheTeacherAlone(page: Page) {
  await settle(page);
  await page.getByTestId('home-tab-profile').tap();
  await page.getByText('Caio Bertolazzo Reis').waitFor();
  // The count doesn't wait, so it comes after the teacher's name has shown; on an unfinished page
  // it would be 0 anyway.
  assert.equal(await page.getByText('Lia Moreira Sabino').count(), 0);
  const ofStudents = await page.evaluate(() => {
    const { classmates, studentActivitiesResource, user } = window.store.getState();
    return { username: user.username, classmates: classmates.objects, activities: studentActivitiesResource };
  });
  assert.deepEqual(ofStudents, { username: 'caio', classmates: {}, activities: {} });
}

test('a teacher who follows a student on a slow line finds nothing of theirs', async () => {
  const { page } = device;
  // With replies 1500 ms late, some of the student's may still be on their way when the teacher
  // signs in. They must not land in his store.
  school.control.fault({ path: '/platform', kind: 'slow', ms: 1500 });
  await signIn(page, 'lia');
  await page.getByTestId('home-tab-profile').tap();
  await page.getByTestId('logout-btn').tap();
  await signIn(page, 'caio');
  await showsTheTeacherAlone(page);
  school.control.clear();
  await page.reload();
  await page.waitForFunction(() => window.app);
  await showsTheTeacherAlone(page);
});

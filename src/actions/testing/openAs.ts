import { isMatch } from 'es-toolkit/compat';
import { requireRecord } from '@/common/invariant';
import { userAdapter } from '@/model/adapters/userAdapter';
import { makeInterval } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { openSchool } from '../../../school/testing';
import { TestDevice } from './TestDevice';

export type App = Awaited<ReturnType<typeof openAs>>;

/** The real store of one person, signed in at a school in memory. */
export async function openAs(username: string, { hasInterval = true } = {}) {
  const school = openSchool();
  let underWay = 0;
  device.school(async (request) => {
    underWay += 1;
    try {
      return await school.fetch(request);
    } finally {
      underWay -= 1;
    }
  });

  const { user } = userAdapter.userTagsAndTagKindsFromRemote((await school.as(username)).token);
  await setStoredUserTagsAndTagKinds(user, [], []);
  school.control.clear();

  const phone = await TestDevice.open(user);
  const selectInterval = () => phone.store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: makeInterval() });
  if (hasInterval) selectInterval();

  /** Waits until all requests have ended, also those that the app sends by itself. */
  async function settle() {
    for (let quiet = 0; quiet < 3; quiet += 1) {
      await new Promise((resolve) => setTimeout(resolve));
      if (underWay > 0) quiet = 0;
    }
  }

  return {
    school,
    user,
    settle,
    ...phone.store,

    /** The user leaves the app and opens it again. Gives the store of the new run. */
    async restart() {
      device.state('background');
      await settle();
      device.state('active');
      await phone.restart();
      selectInterval();
      return phone.store;
    },
  };
}

export const find = <T extends object>(records: T[], fields: Partial<T>): T =>
  requireRecord(
    records.find((record) => isMatch(record, fields)),
    `No record has ${JSON.stringify(fields)}`,
  );

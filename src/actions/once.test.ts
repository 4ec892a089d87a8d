/*
 * Checks that four kinds of change happen exactly once at the school when the network fails at the
 * worst moment: after the school has acted, but before the app knows. Each case says who acts,
 * which request is hit and how to count the result. Each runs with both accidents, with and
 * without a line afterwards, which makes sixteen tests. The person then tries again where needed,
 * and school, state and stored user must agree.
 */
import { fetchResources } from '@/data/resources/fetchResources';
import { getJoinedStudentGroupsResource } from '@/data/selectors/studentGroups';
import { device, noNetwork } from '@/platform/pretend/pretend';
import type { Deferred } from '@/store/deferredActions';
import { getStoredUser } from '@/store/persistence/storedUser';
import { fetchInviteInfo } from './invitations';
import { loginWithEmailAndPass } from './login';
import { addFamilyContact, editUserProfile, joinStudentGroup } from './profile';
import { signupWithTokenEmailAndPassword } from './signup';
import { openApp } from './testing/openApp';

type App = Awaited<ReturnType<typeof openApp>>;

interface Case {
  who: string;
  path: string;
  press(app: App): Deferred<Promise<unknown>>;
  /** How often the school has what the press makes. */
  count(app: App): number;
  /** Whether the person reads that it is done. */
  isDone(app: App): boolean;
}

const email = 'ana@familia.example';
const findClass = ({ school }: App, name: string) =>
  school.state.studentGroups.find((one) => one.name === name)?.id ?? '';
const findMembership = ({ school }: App, username: string) => {
  const user = school.state.users.find((one) => one.username === username);
  return school.state.memberships.filter(({ user_id }) => user_id === user?.id);
};
/**
 * Counts repeated entries instead of asking whether there is one, so a class joined twice gives 2
 * and fails the test.
 */
const isIn = (app: App, username: string, name: string) =>
  findMembership(app, username)[0]?.student_group_ids.filter((id) => id === findClass(app, name)).length ?? 0;

const cases: Record<string, Case> = {
  'a code for an account with an older membership in that school': {
    who: 'tito',
    path: '/signup-using',
    press: () => signupWithTokenEmailAndPassword({ token: 'NOVO8', username: 'tito' }),
    // The older membership is taken off: two memberships at the end give 1, the count that all
    // cases expect.
    count: (app) => findMembership(app, 'tito').length - 1,
    // The new membership comes second in the school's list, and the app must have switched to it.
    isDone: (app) => app.state().user.membershipId === findMembership(app, 'tito')[1]?.id,
  },
  'a guardian': {
    who: 'lia',
    path: '/family-contacts',
    press: () => addFamilyContact({ fullName: 'Ana', email }),
    count: (app) => findMembership(app, 'lia')[0]?.family_contacts.filter((one) => one.email === email).length ?? 0,
    isDone: ({ state }) => state().user.familyContacts.some((one) => one.email === email),
  },
  'a joined class': {
    who: 'samuel',
    path: '/join',
    // The class and the user are looked up at the moment of the press, because the user is known
    // only after the login.
    press: (app) => joinStudentGroup(findClass(app, '6º A'), app.state().user),
    count: (app) => isIn(app, 'samuel', '6º A'),
    isDone: (app) => app.state().user.studentGroupIds.includes(findClass(app, '6º A')),
  },
  'a change of class': {
    who: 'lia',
    path: '/me/profile',
    press: (app) => editUserProfile({ studentGroupId: findClass(app, '6º B') }),
    count: (app) => isIn(app, 'lia', '6º B'),
    isDone: (app) => app.state().user.studentGroupIds.includes(findClass(app, '6º B')),
  },
};

const accidents = ['the reply is lost', 'the system sends it twice'];
const lines = [true, false];

describe.each(Object.entries(cases))('%s', (_, { who, path, press, count, isDone }) => {
  test.each(accidents.flatMap((accident) => lines.map((hasLine) => [accident, hasLine] as const)))(
    'is there once, though %s; with a line afterwards: %s',
    async (accident, hasLine) => {
      const app = await openApp();
      await app.dispatch(loginWithEmailAndPass(who, 'beira-rio'));
      await app.dispatch(fetchInviteInfo('NOVO8'));
      await fetchResources([getJoinedStudentGroupsResource(app.state())], app.dispatch, app.state().user);
      await app.settle();

      let hasHappened = false;
      let isOnline = true;
      // Installed after the login and the first fetches, so that these run undisturbed and can't
      // use up the one accident.
      device.school(async (request) => {
        if (!isOnline) throw noNetwork();
        // Only the first request to the path is hit. A repeat goes straight to the school, which
        // must then recognise it.
        if (hasHappened || !request.url.includes(path)) return app.school.fetch(request);
        hasHappened = true;
        // The school acts on a copy, since the body of a request can be read only once and the
        // original may be sent again below.
        await app.school.fetch(request.clone());
        isOnline = hasLine;
        // Without a line the app gets no reply in either accident, so from its side the press has
        // failed.
        if (accident === accidents[0] || !isOnline) throw noNetwork();
        return app.school.fetch(request);
      });
      // Builds a new action for each press, as a second tap would. A rejection is swallowed,
      // because the checks look at the outcome instead.
      const tryOnce = () => app.dispatch(press(app)).catch(() => undefined);
      await tryOnce();
      // With a line, the app finds by itself that it is done.
      expect(isDone(app)).toBe(hasLine);
      isOnline = true;
      // The second press comes from a person who still reads that nothing was done. The count must
      // stay at 1 all the same.
      if (!hasLine) await tryOnce();
      await app.settle();
      expect([count(app), isDone(app)]).toEqual([1, true]);
      // The stored copy must agree with the state, or the change would seem undone when the app
      // next starts from storage.
      expect((await getStoredUser())?.studentGroupIds).toEqual(app.state().user.studentGroupIds);
    },
  );
});

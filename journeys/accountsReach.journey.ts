import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Route } from '../src/kit/navigation';
import { device, school } from './place';
import { findNameless, findSmallTargets } from './reach';
import { seen, shows, signIn } from './steps';
import { pass, takesTouches } from './touch';

const invite = { userAccount: 'tito', userFullName: 'Tito', userTags: null };
const screens: Route[] = [
  { screen: 'ResetPassword' },
  { screen: 'ResetEmailSent' },
  { screen: 'AuthenticationHelp' },
  { screen: 'InviteTokenValidation' },
  { screen: 'ValidateEmail' },
  { screen: 'CreatePassword' },
  { screen: 'FirstSignIn' },
  { screen: 'FirstAuthenticationWelcomeStep' },
  { screen: 'FirstAuthenticationAgeCheckStep' },
  { screen: 'TermsOfServiceStep' },
  { screen: 'AuthenticationGuardianStep' },
  { screen: 'AuthenticationEmailAndUsernameStep' },
  { screen: 'AuthenticationStudentPasswordStep' },
  { screen: 'AuthenticationStudentNameStep' },
  { screen: 'AuthenticationReturningEmailStep' },
  { screen: 'InviteOverview', props: invite },
  { screen: 'AuthenticationSummaryStep' },
  { screen: 'ForcedPasswordReset' },
  { screen: 'ProfileCredits' },
  { screen: 'ProfileEditor' },
  { screen: 'FamilyContactsEditor' },
];

test('on every screen of an account each control has a name and the height of a finger', async () => {
  const { page } = device;
  await page.goto(school.address);
  await page.getByTestId('login-btn').waitFor();
  const look = async () => [...(await findNameless(page)), ...(await findSmallTargets(page))];
  const found: Record<string, string[]> = { Login: await look() };
  await signIn(page, 'lia');
  for (const route of screens) {
    await page.evaluate((to) => {
      // Otherwise a dialog would lie over the step that asks for the e-mail address.
      window.store.dispatch({ type: 'UPDATE_GREATER_THAN_12', greaterThan12: true });
      window.app.navigator.reset(to);
    }, route);
    await shows(page, route.screen);
    await seen(page.getByRole('button')).waitFor(); // the screen's file may come later
    await takesTouches(page);
    // The buttons of the welcome screen come late, and can't be touched before.
    await pass(page, route.screen === 'FirstAuthenticationWelcomeStep' ? 3000 : 1200);
    found[route.screen] = await look();
  }
  assert.deepEqual(
    Object.entries(found).filter(([, faults]) => faults.length > 0),
    [],
  );
});

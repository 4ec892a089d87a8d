import { waitFor } from '@testing-library/react-native';
import { userAdapter } from '@/model/adapters/userAdapter';
import * as appState from '@/platform/appState';
import * as platformLinks from '@/platform/links';
import { device } from '@/platform/pretend/pretend';
import * as credentialStore from '@/platform/storage/credentialStore';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { openSchool } from '../../../school/testing';
import { startApp } from './startApp';

test('an app that was ended behind Google’s page starts with its answer, and may use the Drive', async () => {
  jest.spyOn(appState, 'repeat').mockReturnValue(() => undefined);
  const school = openSchool();
  device.school((request) =>
    request.url.includes('/google/') ? new Response('{"refresh_token":"long"}') : school.fetch(request),
  );
  const { token } = await school.as('lia');
  const { user } = userAdapter.userTagsAndTagKindsFromRemote(token);
  await setStoredUserTagsAndTagKinds(user, [], []);

  let page = '';
  await jest.isolateModulesAsync(async () => {
    jest.doMock('@/platform/storage/credentialStore', () => credentialStore);
    const earlierRun = await import('@/actions/googleDrive/googleSignIn');
    page = await earlierRun.begin()(jest.fn() as never, () => ({ user }) as never);
  });
  const asked = new URL(page).searchParams;
  const answer = `${asked.get('redirect_uri')}?state=${asked.get('state')}&code=x`;
  jest.spyOn(platformLinks, 'initial').mockResolvedValue(answer);

  const { store, initialStack } = await startApp(() => []);
  await waitFor(() => expect(store.getState().googleAuth).toMatchObject({ status: 'SUCCESS', refreshToken: 'long' }));
  expect(initialStack).toEqual([[{ screen: 'Home' }]]);
});

import { User } from '@/model/models/User';
import * as chapterSync from '@/offline/syncMandatoryChapters';
import { createTestStore } from '@/store/fixtures';
import { watchLoginChanges } from './watchLoginChanges';

jest.mock('@/actions/initialData', () => ({ loadUserInitialData: () => () => undefined }));
jest.mock('@/offline/syncMandatoryChapters', () => ({ syncMandatoryChapters: jest.fn(), resetChapterSync: jest.fn() }));

it('the downloads start over for each person and each membership, and end with the last', () => {
  const store = createTestStore();
  const onLogout = jest.fn();
  watchLoginChanges(store, onLogout);
  const calls = () =>
    [chapterSync.syncMandatoryChapters, chapterSync.resetChapterSync, onLogout].map(
      (one) => jest.mocked(one).mock.calls.length,
    );

  const data = new User({ membershipId: 'ana', roles: ['student'] });
  store.dispatch({ type: 'LOGIN_SUCCESS', data });
  store.dispatch({ type: 'LOGIN_SUCCESS', data });
  expect(calls()).toEqual([1, 0, 0]);
  store.dispatch({
    type: 'SWITCH_MEMBERSHIP_SUCCESS',
    data: new User({ ...data, membershipId: 'ana at another school' }),
  });
  expect(calls()).toEqual([2, 0, 0]);
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  expect(calls()).toEqual([2, 1, 1]);
});

import { fetchResources } from '@/data/resources/fetchResources';
import { getSubjectsResource } from '@/data/selectors/syllabusResources';
import { removeStoredUser } from '@/store/persistence/storedUser';
import { fetchMissingFeatures } from './features';
import { loadGlobalInitialData, loadUserInitialData, refreshInitialData } from './initialData';
import { loginWithEmailAndPass } from './login';
import { openApp } from './testing/openApp';

test('without flags everything else is loaded all the same', async () => {
  const { dispatch, state, settle, school } = await openApp();
  school.control.fault({ path: '/features', kind: 'fail', status: 500 });
  school.control.fault({ path: '/tag_combinations', kind: 'refuse connection' });
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  expect(state()).toMatchObject({
    features: { fetched: true },
    classmates: { fetched: true },
    collections: { fetched: true },
  });
});

test('flags that were too slow for the first home come after it', async () => {
  const { dispatch, state, settle, school } = await openApp();
  school.control.fault({ path: '/features', kind: 'fail', status: 503, times: 1 });
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  expect(state().features.featuresByMembershipId).toHaveProperty(state().user.membershipId);
  expect(school.control.received('/features')).toHaveLength(2);
});

test('flags that come late end no change of organisation', async () => {
  const { dispatch, holdBack, release, settle, state, school } = await openApp();
  school.control.fault({ path: '/features', kind: 'fail', status: 503, times: 2 });
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  holdBack('/features');
  const late = dispatch(fetchMissingFeatures());
  await settle();
  dispatch({ type: 'SWITCH_MEMBERSHIP_REQUIRED' });
  release();
  await late;
  expect(state().features).toMatchObject({ fetched: false, isMembershipChanging: true });
});

test('chapters have their subjects once any screen has fetched them', async () => {
  const { dispatch, state, settle, school } = await openApp();
  school.control.fault({ path: '/subjects', kind: 'fail', status: 503, times: 1 });
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  expect(state().subjects).toEqual({});
  await fetchResources([getSubjectsResource(state())], dispatch, state().user);
  expect(Object.values(state().subjects)).toContainEqual(expect.objectContaining({ name: 'Matemática' }));
});

test('nobody signed in: nothing is asked, after the check that comes first', async () => {
  const { dispatch, settle, school } = await openApp();
  await removeStoredUser();
  const check = jest.fn(async () => {});
  await dispatch(loadUserInitialData(check));
  await settle();
  expect(check).toHaveBeenCalledTimes(1);
  expect(school.control.received()).toEqual([]);
});

test('one poll asks for the version: at once, at each refresh and every ten minutes', async () => {
  const { dispatch, state, school } = await openApp();
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance'] });
  const asked = async (ms: number) => {
    const before = school.control.received('/app-version').length;
    await jest.advanceTimersByTimeAsync(ms);
    return school.control.received('/app-version').length - before;
  };
  dispatch(loadGlobalInitialData());
  expect(await asked(1000)).toBe(1);
  expect(state().appVersion).toEqual({ mandatoryVersion: '1.0.0' });
  dispatch(refreshInitialData());
  dispatch(refreshInitialData());
  await asked(1000);
  expect(await asked(1_200_000)).toBe(2);

  school.control.fault({ path: '/app-version', kind: 'fail', status: 500 });
  await asked(600_000);
  expect(state()).toMatchObject({ appVersion: { mandatoryVersion: '1.0.0' }, appVersionStatus: { fetched: false } });
  jest.useRealTimers();
});

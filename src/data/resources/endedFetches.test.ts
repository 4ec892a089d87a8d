/*
 * Tests what the store does with fetches whose reader has left or whose run of the app has ended.
 * In the first test a reply arrives after a switch of membership or a logout, and the state must
 * stay the very same object. In the second the app is left amid all the sample fetches, and after
 * a new start each must accept a request again. `fetchFor` makes the actions of a fetch, and
 * `getData` the data that they carry.
 */
import { User } from '@/model/models/User';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import type { AppAction } from '@/store/actionTable';
import { fetchOf, play } from '@/store/fixtures';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { leaveApp, startApp } from '@/store/persistence/testing/killApp';
import { getSample, type Requested, sampleFetches, sampleNames, teacher } from './testing/sampleFetches';

// These three stay real so that awaited work can go on while the timers stand still.
jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

const fetchFor = (name: Requested, user: User) => fetchOf(name, (sampleFetches[name].params ?? {}) as never, user);

async function getData(name: Requested) {
  // Each request gets a new Response, since the body of one can be read only once.
  device.school(() => new Response(JSON.stringify(sampleFetches[name].reply)));
  return (await getSample(name)) as never;
}

/**
 * Differs from `teacher` in the membership alone, so nothing else about the user can tell the two
 * fetches apart.
 */
const next = User.load({ ...teacher, membershipId: 'next' });
const changes: AppAction[][] = [
  [{ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: next }],
  [{ type: 'LOGOUT_SUCCESS' }, { type: 'LOGIN_SUCCESS', data: next }],
];
/** All but the onboardings: what a person has seen holds for all their memberships. */
const ofOneMembership = sampleNames.filter((name) => name !== 'onboardingStatusResource');

test.each(ofOneMembership)(
  '%s that arrives after its reader has left changes nothing, and the next one gets their own',
  async (name) => {
    const data = await getData(name);
    const [stale, fresh] = [fetchFor(name, teacher), fetchFor(name, next)];
    for (const change of changes) {
      const left = play([{ type: 'LOGIN_SUCCESS', data: teacher }, stale.request, ...change]);
      expect(play([stale.success(data)], left)).toBe(left);
      const asked = play([fresh.request], left);
      // The stale reply now comes while the next reader's own fetch is under way, so a check that
      // something is pending would not be enough to refuse it.
      expect(play([stale.success(data)], asked)).toBe(asked);
      expect(play([fresh.success(data)], asked)).not.toEqual(asked);
    }
  },
);

describe('killed while everything is', () => {
  const highlight = {
    ...{ chapterId: 'c', color: 'yellow', content: '<p>a</p>', shared: false, syllabusId: 's' },
    ...{ highlightedPart: null, initialIndex: null, finalIndex: null },
  };

  test.each(['pending', 'refreshing'])(
    '"%s", the app fetches all of it again and still has what is unsent',
    async (status) => {
      await setStoredUserTagsAndTagKinds(teacher, [], []);
      const { dispatch } = await startApp();
      const { syllabusInterval } = sampleFetches.chapterHighlightsResource.params ?? {};
      if (!syllabusInterval) throw new Error();
      for (const name of sampleNames) {
        const { done, request } = fetchFor(name, teacher);
        // For 'refreshing', each resource gets its data first, so the request after it finds
        // something loaded. For 'pending', that request is the first.
        if (status === 'refreshing') for (const action of done(await getData(name))) dispatch(action);
        dispatch(request);
      }
      dispatch({ type: 'CREATE_CHAPTER_HIGHLIGHT', highlightId: 'unsent', ...highlight, syllabusInterval });
      await leaveApp();

      const store = await startApp();
      const held = store.getState().chapterHighlightsResourceBySyllabusInterval[syllabusInterval.displayName];
      // The highlight was made while its interval was being fetched, and must outlive both that
      // fetch and the end of the run.
      expect(held?.data?.unsent?.syncStatus.needsCreate).toBe(true);
      const stuck = sampleNames.filter((name) => {
        const before = store.getState();
        // A resource that still took the old fetch for a running one would ignore this request and
        // return the same state, and its name would end up in `stuck`.
        store.dispatch({ ...fetchFor(name, teacher).request, fetchId: 'of this run' });
        return store.getState() === before;
      });
      expect(stuck).toEqual([]);
      // Clears what this round stored, or the next status would start from it.
      await files.remove(files.folders.documents);
      await files.remove(files.folders.cache);
    },
  );
});

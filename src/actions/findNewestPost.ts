import { fetchResources } from '@/data/resources/fetchResources';
import { getPostsResourceSelector } from '@/data/selectors/materials/intervalExtraContents';
import type { ExtraContentData } from '@/model/records/materials';
import type { Deferred } from '@/store/deferredActions';
import { getIntervalOrYear } from './selectedInterval';
import { fetchPosts, findShown } from './writes/kinds/material';
import { lookIfAllowed } from './writes/lookIfAllowed';

/**
 * Finds a post as the school has it now, and shows it so in the lists of this device. All posts of the year are fetched
 * only if the school refuses the shorter list, or leaves the post out. A post that those lack, too, leaves the wall.
 */
export const findNewestPost =
  (post: ExtraContentData): Deferred<Promise<ExtraContentData | undefined>> =>
  async (dispatch, getState) => {
    const { user } = getState();
    const syllabusInterval = getIntervalOrYear(getState());
    const find = (posts: readonly ExtraContentData[] = []) => posts.find(({ id }) => id === post.id);
    const fetchLatest = () => fetchPosts(user, getState(), post.syllabusId, Number(post.createdAt));
    const newest = find(await lookIfAllowed(fetchLatest, []));
    if (!newest) {
      const select = getPostsResourceSelector(user, post.syllabusId, syllabusInterval);
      // Dispatched, so that a sign-out meanwhile ends it: else the list would reach the next person.
      await dispatch((inSession) => fetchResources([select(getState())], inSession, user, { force: true }));
      return find(select(getState()).data);
    }
    if (findShown(getState(), post).some(({ updatedAt }) => updatedAt < newest.updatedAt)) {
      dispatch({ type: 'UPDATE_EXTRA_CONTENT_SUCCESS', data: newest, params: { syllabusInterval } });
    }
    return newest;
  };

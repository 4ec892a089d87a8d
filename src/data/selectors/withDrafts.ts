import { weakMapMemoize } from 'reselect';
import type { Activity, KeptActivity } from '@/model/records/activity';
import { isWaiting } from '@/store/activities/homeworks';
import { changeData, type ResourceState } from '../resources/state/resourceState';

type ById<T> = Record<string, T>;

const getWaiting = weakMapMemoize((homeworks: ById<KeptActivity>) => Object.values(homeworks).filter(isWaiting));

/** Adds the activities that are still to be sent: the school's lists lack them, or have older versions of them. */
export const withDrafts = weakMapMemoize(
  (list: ResourceState<ById<Activity>>, homeworks: ById<KeptActivity>, syllabusIds: readonly string[]) =>
    changeData(list, (byId) => {
      const drafts = getWaiting(homeworks).filter(
        ({ id, syllabusId }) => id in byId || syllabusIds.includes(syllabusId),
      );
      return drafts.length > 0 ? { ...byId, ...Object.fromEntries(drafts.map((draft) => [draft.id, draft])) } : byId;
    }),
);

import { keyBy } from 'es-toolkit';
import { logError } from '@/common/reports/log';
import { getOwnDays, pickActivities } from '@/model/activities/partsOfYear';
import type { User } from '@/model/models/User';
import type { StudentActivities } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { ActionOf } from '@/store/actionTable';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { sharedForEach } from '@/store/sharedInSession';
import { askForDays, askForLatest, askForWholeYear } from './askForActivities';
import { day, minute } from './configs/maxAges';
import { isYoungerThan } from './isYoungerThan';
import { isReady } from './state/resourceState';

// What comes beside the list that each visit asks for: it keeps no visit waiting, and no screen shows that it is under way.

/** A reply, and what the device knew when it was asked for. */
export interface Found {
  syllabusInterval: SyllabusInterval;
  list: StudentActivities;
  atRequest: AppState;
}

const getList = ({ studentActivitiesResource: lists }: AppState, { displayName }: SyllabusInterval) =>
  lists[displayName];

const ask =
  (
    syllabusInterval: SyllabusInterval,
    get: (user: User, held: StudentActivities) => Promise<StudentActivities>,
  ): Deferred<Promise<Found>> =>
  async (_, getState) => {
    const atRequest = getState();
    const list = await get(atRequest.user, getList(atRequest, syllabusInterval)?.data ?? []);
    return { syllabusInterval, list, atRequest };
  };

/** Tells all that the reply brings, but for activities of which the device has learnt something since: that is newer. */
export function tellFound(
  { syllabusInterval, list, atRequest }: Found,
  now: AppState,
): ActionOf<'STUDENT_ACTIVITIES_FOUND'> {
  const [before, after] = [atRequest, now].map((state) => ({
    records: keyBy(getList(state, syllabusInterval)?.data ?? [], ({ id }) => id),
    answers: state.localActivityAnswers,
  }));
  const isSame = (id: string) =>
    before?.records[id] === after?.records[id] && before?.answers[id] === after?.answers[id];
  return { type: 'STUDENT_ACTIVITIES_FOUND', params: { syllabusInterval }, data: pickActivities(list, isSame) };
}

const loadYear = sharedForEach(
  (_: SyllabusInterval['displayName'], syllabusInterval: SyllabusInterval): Deferred<Promise<Found>> =>
    async (dispatch, getState) => {
      const params = { syllabusInterval };
      dispatch({ type: 'STUDENT_YEAR_REQUESTED', params });
      try {
        const found = await dispatch(
          ask(syllabusInterval, (user, held) => askForWholeYear(user, syllabusInterval, held)),
        );
        dispatch(tellFound(found, getState()));
        return found;
      } catch (error) {
        dispatch({ type: 'STUDENT_YEAR_FAILED', params });
        throw error;
      }
    },
);

/** The whole year follows once a day behind a visit. After a failure a later one tries again. */
export const followYear =
  (syllabusInterval: SyllabusInterval): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { lastUpdated, lastFailedAt } = getList(getState(), syllabusInterval)?.year ?? {};
    if (isYoungerThan(day, lastUpdated) || isYoungerThan(10 * minute, lastFailedAt)) return;
    await dispatch(loadYear(syllabusInterval.displayName, syllabusInterval)).catch(logError);
  };

const findTogether = sharedForEach(
  (_: string, syllabusInterval: SyllabusInterval, ids: string[]): Deferred<Promise<Found[]>> =>
    async (dispatch, getState) => {
      const list = getList(getState(), syllabusInterval);
      const held = list?.data?.filter(({ id }) => ids.includes(id)) ?? [];
      // The device may hold no more than the latest part.
      if (held.length < ids.length && !isYoungerThan(day, list?.year?.lastUpdated)) {
        return [await dispatch(loadYear(syllabusInterval.displayName, syllabusInterval))];
      }
      const found: Found[] = [];
      if (held.length > 0) {
        const days = getOwnDays(held, syllabusInterval);
        found.push(await dispatch(ask(syllabusInterval, (user) => askForDays(user, { syllabusInterval, days }))));
      }
      // What is missing there has been moved by its teacher, or is new.
      if (!ids.every((id) => findIn(found, id))) {
        found.push(await dispatch(ask(syllabusInterval, (user, all) => askForLatest(user, syllabusInterval, all))));
      }
      return found;
    },
);

/** Asks for activities by their own days: whoever begins one on a slow line can't wait for a whole year. */
export const findActivities = (syllabusInterval: SyllabusInterval, ids: string[]) =>
  findTogether([syllabusInterval.displayName, ...ids].join(), syllabusInterval, ids);

/** The first reply that lists it. */
export const findIn = (found: Found[], activityId: string) =>
  found.find(({ list }) => list.some(({ id }) => id === activityId));

/** Brings one activity anew, once there is a list that may hold it. How that went stands there. */
export const refreshActivity =
  (syllabusInterval: SyllabusInterval, activityId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    if (!isReady(getList(getState(), syllabusInterval))) return;
    try {
      const found = await dispatch(findActivities(syllabusInterval, [activityId]));
      for (const one of found) dispatch(tellFound(one, getState()));
    } catch (error) {
      logError(error);
    }
  };

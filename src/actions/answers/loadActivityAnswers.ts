import { uniq } from 'es-toolkit';
import { createIntervalFinder } from '@/actions/selectedInterval';
import { findActivities, findIn, tellFound } from '@/data/resources/findActivities';
import { readListedAnswers } from '@/model/adapters/listedAnswers';
import { getUploadedURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { Deferred } from '@/store/deferredActions';
import { isQuiet } from '@/store/writes/writes';
import { withoutOlder } from './withoutOlder';

/** Fetches the student's answers in these activities, from all devices. Resolves with what the school holds. */
export const loadActivityAnswers =
  (activityIds: string[]): Deferred<Promise<ActivityAnswer[]>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'ANSWERS_REQUESTED', activityIds });
    const { photoUploads } = getState();
    const findInterval = createIntervalFinder(getState());
    const load = (interval: SyllabusInterval) =>
      dispatch(
        findActivities(
          interval,
          activityIds.filter((id) => findInterval(id) === interval),
        ),
      );
    const replies = (await Promise.all(uniq(activityIds.map(findInterval)).map(load))).flat();

    // Made before the answers below enter the store: `tellFound` leaves out each activity whose answers have changed in
    // the store since the request.
    const news = replies.map((reply) => tellFound(reply, getState()));
    const listed = activityIds.flatMap((id) => {
      const reply = findIn(replies, id);
      if (!reply) return [];
      const found = readListedAnswers(reply.list.embedded, (other) => other === id);
      const answers = withoutOlder(found, reply.atRequest, getState());
      return [{ id, found, answers, canSettle: isQuiet(reply.atRequest.writes[id]) }];
    });
    const pick = (isSettling: boolean) =>
      listed.filter(({ canSettle }) => canSettle === isSettling).flatMap(({ answers }) => answers);
    dispatch({
      type: 'ANSWERS_FOUND',
      // Activities that no reply lists stay in `awaitedAnswers`: another device may have written answers there.
      activityIds: listed.map(({ id }) => id),
      answers: pick(true),
      uploadedURIs: getUploadedURIs(photoUploads),
    });
    dispatch({ type: 'ANSWERS_FETCH_SUCCESS', answers: pick(false) });
    for (const one of news) dispatch(one);
    return listed.flatMap(({ found }) => found);
  };

import { uniq } from 'es-toolkit';
import { createIntervalFinder } from '@/actions/selectedInterval';
import { activities } from '@/data/resources/configs/activities';
import { readListedAnswers } from '@/model/adapters/listedAnswers';
import { getUploadedURIs } from '@/model/answers/unsubmitted';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { Deferred } from '@/store/deferredActions';
import { isQuiet } from '@/store/writes/writes';
import { withoutOlder } from './withoutOlder';

/**
 * Brings the student's own answers to these activities: before the app repeats a write by itself, when an activity opens
 * and when the app comes back to one. Gives what the school holds.
 */
export const loadActivityAnswers =
  (activityIds: string[]): Deferred<Promise<ActivityAnswer[]>> =>
  async (dispatch, getState) => {
    const atRequest = getState();
    dispatch({ type: 'ANSWERS_REQUESTED', activityIds });
    const findInterval = createIntervalFinder(atRequest);
    const load = async (syllabusInterval: SyllabusInterval) => {
      const list = await activities.studentActivitiesResource.getter(atRequest.user, { syllabusInterval });
      const isAsked = (id: string) => activityIds.includes(id) && findInterval(id) === syllabusInterval;
      return readListedAnswers(list.embedded, isAsked);
    };
    const found = (await Promise.all(uniq(activityIds.map(findInterval)).map(load))).flat();

    const answers = withoutOlder(found, atRequest, getState());
    const canSettle = ({ activityId }: ActivityAnswer) => isQuiet(atRequest.writes[activityId]);
    const uploadedURIs = getUploadedURIs(atRequest.photoUploads);
    dispatch({ type: 'ANSWERS_FOUND', activityIds, answers: answers.filter(canSettle), uploadedURIs });
    dispatch({ type: 'ANSWERS_FETCH_SUCCESS', answers: answers.filter((answer) => !canSettle(answer)) });
    return found;
  };

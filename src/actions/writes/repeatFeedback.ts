import { fetchActivityReport } from '@/actions/activities/activityReport';
import { sendFeedback } from '@/actions/activities/homeworkFeedback';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { getFeedbackPlace } from '@/store/feedback/feedbackSlices';
import { isQuiet } from '@/store/writes/writes';
import { forgetIfOver } from './writeInOrder';

const getAccepted = ({ homeworkFeedbacks }: AppState, homeworkId: string) =>
  homeworkFeedbacks[homeworkId]?.filter(({ needsSync, trace }) => needsSync && trace?.sent === 'accepted') ?? [];

/** Sends again what a lost request has undone since the school accepted it. What was never saved waits for its teacher. */
export const repeatFeedback = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const state = getState();
  const isDue = (id: string) => getAccepted(state, id).length > 0 && isQuiet(state.writes[getFeedbackPlace(id)]);
  await Promise.all(
    Object.keys(state.homeworkFeedbacks)
      .filter(isDue)
      .map((id) => dispatch(repeatOne(id))),
  );
};

const repeatOne =
  (homeworkId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    await dispatch(fetchActivityReport(homeworkId));
    const homeworkFeedbacks = getAccepted(getState(), homeworkId);
    if (homeworkFeedbacks.length === 0) dispatch(forgetIfOver(getFeedbackPlace(homeworkId)));
    else await dispatch(sendFeedback({ homeworkId, homeworkFeedbacks, publish: false, isRepeat: true }));
  };

/*
 * Saves a step as done, then decides whether the student gets to see the celebration. The returned
 * function reads the store afresh on both sides of the request, since the state changes while it
 * runs: first for the interval and a save in progress, then for the result. Only a saved step
 * leads on to the animation, whose onClose brings the student back to the guide.
 */
import { useContext } from 'react';
import { markActivityAsDone, resetMarkActivityAsDoneStatus } from '@/actions/studyPlan';
import { track } from '@/common/reports/track';
import { isMarkAsDoneSuccessfullySaved, isMarkAsDoneUpdateInProgress } from '@/data/selectors/studyGuide';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { type Place, PlaceContext } from '@/kit/contexts/PlaceContext';
import { STUDY_PLAN_ACTIVITY_EVENTS } from '@/model/students/studyEvents';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { describeActivity } from './describeActivity';

interface Marking {
  activity: ShownActivity;
  studyPlanId: string;
  /** Called as the student comes back from the celebration. */
  onFinishActivity?(activityId: string): void;
}

/** Marks a step as done. It is celebrated only if the student is still at the step, or back in the guide. */
export function useMarkAsDone({ activity, studyPlanId, onFinishActivity }: Marking) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const navigator = useNavigator();
  // The place around the component that calls this hook. The place of the step itself comes in
  // with the press.
  const guide = useContext(PlaceContext);
  const { activityId, kind } = activity;

  return async (step: Place) => {
    const syllabusInterval = getSelectedSyllabusInterval(getState());
    // A second press during a save ends here, so it is neither tracked nor sent.
    if (!syllabusInterval || isMarkAsDoneUpdateInProgress(getState())) return;
    track(STUDY_PLAN_ACTIVITY_EVENTS.MarkedAsDone, describeActivity(activity));
    await dispatch(markActivityAsDone(studyPlanId, activityId, syllabusInterval));
    if (!isMarkAsDoneSuccessfullySaved(getState(), activityId)) return;
    // This comes before the check below. Otherwise the status would stay behind when the student
    // has gone elsewhere.
    dispatch(resetMarkActivityAsDoneStatus());
    if (!step.isOnTop() && !guide.isOnTop()) return;
    const onClose = () => {
      onFinishActivity?.(activityId);
      navigator.popTo('StudyGuideReport');
    };
    navigator.push({ screen: 'CompletedActivityAnimation', props: { activityKind: kind, onClose } });
  };
}

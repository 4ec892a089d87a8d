import { type RefObject, useEffect, useState } from 'react';
import { keep } from '@/actions/activities/activities';
import { takeInHand } from '@/actions/activities/activitiesInHand';
import { resumeSync } from '@/actions/activities/activitySync';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { dropInternalState, isWorthKeeping, type WizardHomework } from '@/model/activities/wizardHomework';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import * as appState from '@/platform/appState';
import { useAppDispatch, useGetState } from '@/store/hooks';

interface KeptDraft {
  latest: RefObject<WizardHomework>;
  pristine: WizardHomework;
  /** The one that the teacher has opened. */
  draft?: Activity;
  interval: SyllabusInterval;
}

/** Homework that is being put together lies on the device as a draft whenever its teacher may not come back to it. */
export function useKeptDraft({ latest, pristine, draft, interval }: KeptDraft) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [kept] = useState(() => {
    const owner = getState().user.membershipId;
    const params = { syllabusInterval: interval };
    let latestKept = pristine;
    let hasEnded = false;
    const isOpen = () => !hasEnded && getState().user.membershipId === owner;
    return {
      /** Also takes back what the app alone had kept, once there is nothing left to keep. */
      keep() {
        const homework = latest.current;
        if (!isOpen() || homework === latestKept) return;
        const activity = { ...dropInternalState(homework), isDraft: true };
        const isWorth = isWorthKeeping(homework, pristine);
        if (isWorth) dispatch(keep({ activity, replaced: draft, params }));
        else if (latestKept === pristine) return;
        else if (draft) dispatch(keep({ activity: draft, params }));
        else dispatch({ type: 'ACTIVITY_DELETED', homework: activity, params });
        latestKept = isWorth ? homework : pristine;
      },
      /** The teacher has said what becomes of it. */
      end() {
        hasEnded = true;
      },
      isWaiting: () => isOpen() && latestKept !== pristine,
    };
  });
  useEffect(() => {
    const stops = [
      takeInHand(pristine.id),
      holdUnsavedWork(() => kept.keep()),
      appState.onChange((now) => {
        if (now !== 'active') kept.keep();
      }),
    ];
    return () => {
      kept.keep();
      for (const stop of stops) stop();
      if (kept.isWaiting()) void dispatch(resumeSync());
    };
  }, [kept, dispatch, pristine.id]);
  return kept;
}

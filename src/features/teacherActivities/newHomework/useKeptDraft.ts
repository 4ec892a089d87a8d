import { type RefObject, useEffect, useRef } from 'react';
import { keep } from '@/actions/activities/activities';
import { takeInHand } from '@/actions/activities/activitiesInHand';
import { resumeSync } from '@/actions/activities/activitySync';
import { useOpenForm } from '@/kit/forms/useOpenForm';
import { dropInternalState, isWorthKeeping, type WizardHomework } from '@/model/activities/wizardHomework';
import type { Activity } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useAppDispatch } from '@/store/hooks';

interface KeptDraft {
  latest: RefObject<WizardHomework>;
  pristine: WizardHomework;
  /** The draft that the teacher has opened. */
  draft?: Activity;
  interval: SyllabusInterval;
}

/** Keeps unfinished homework on the device, as a draft. */
export function useKeptDraft({ latest, pristine, draft, interval }: KeptDraft) {
  const dispatch = useAppDispatch();
  const kept = useRef(pristine);
  /**
   * Keeps the homework as a draft. Once nothing is left to keep, a new draft is deleted, and a draft that the teacher
   * had opened gets its old content back.
   */
  const form = useOpenForm(() => {
    const homework = latest.current;
    if (homework === kept.current) return;
    const params = { syllabusInterval: interval };
    const isWorth = isWorthKeeping(homework, pristine);
    if (isWorth)
      dispatch(keep({ activity: { ...dropInternalState(homework), isDraft: true }, replaced: draft, params }));
    else if (kept.current === pristine) return;
    else if (draft) dispatch(keep({ activity: draft, params }));
    else dispatch({ type: 'ACTIVITY_DELETED', homework: { ...dropInternalState(homework), isDraft: true }, params });
    kept.current = isWorth ? homework : pristine;
  });
  useEffect(() => {
    const release = takeInHand(pristine.id);
    return () => {
      release();
      if (form.isUnfinished() && kept.current !== pristine) void dispatch(resumeSync());
    };
  }, [form, dispatch, pristine]);
  return form;
}

import { useEffect, useState } from 'react';
import { holdUnsavedWork } from '@/common/unsavedWork';
import * as appState from '@/platform/appState';
import { useGetState } from '@/store/hooks';
import { useLatest } from '../useLatest';

const keepEveryMs = 10_000;

/**
 * What somebody is putting together lies on the device whenever they may not come back to it: phones end the app behind
 * the camera and the browser, and sessions end. `keep` puts what stands in the form into the store. After `end` its
 * writer has said what becomes of it. Without `hasChanges` it needs no timer: a list shows many forms.
 */
export function useOpenForm(keep: () => void, hasChanges = true) {
  const getState = useGetState();
  const latest = useLatest(keep);
  const [form] = useState(() => {
    const writer = getState().user.membershipId;
    let hasEnded = false;
    /** Also once its screen has closed, as long as its writer is signed in. */
    const isUnfinished = () => !hasEnded && getState().user.membershipId === writer;
    return {
      isUnfinished,
      keep() {
        if (isUnfinished()) latest.current();
      },
      end() {
        hasEnded = true;
      },
    };
  });
  useEffect(() => {
    const stops = [
      holdUnsavedWork(form.keep),
      appState.onChange((now) => {
        if (now !== 'active') form.keep();
      }),
    ];
    return () => {
      for (const stop of stops) stop();
      form.keep();
    };
  }, [form]);
  useEffect(() => {
    if (!hasChanges) return;
    // A phone with an empty battery tells nobody.
    const timer = setInterval(form.keep, keepEveryMs);
    return () => clearInterval(timer);
  }, [form, hasChanges]);
  return form;
}

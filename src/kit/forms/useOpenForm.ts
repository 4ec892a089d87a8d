import { useEffect, useState } from 'react';
import { holdUnsavedWork } from '@/common/unsavedWork';
import * as appState from '@/platform/appState';
import { useGetState } from '@/store/hooks';
import { useLatest } from '../useLatest';

const keepEveryMs = 10_000;

/**
 * Keeps an unfinished form on the device: it would be lost when the phone ends the app, or when a session ends.
 * `keep` puts the form into the store. `end` stops that, once the writer has saved the form or left it on purpose.
 * The form is kept every 10 s only with `hasChanges`: a list may show many forms, most of them untouched.
 */
export function useOpenForm(keep: () => void, hasChanges = true) {
  const getState = useGetState();
  const latest = useLatest(keep);
  const [form] = useState(() => {
    const writer = getState().user.membershipId;
    let hasEnded = false;
    /** Whether the form may still be kept: also after its screen has closed, as long as its writer is signed in. */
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
    // A phone whose battery is empty ends the app without a word: only what was kept before is still there.
    const timer = setInterval(form.keep, keepEveryMs);
    return () => clearInterval(timer);
  }, [form, hasChanges]);
  return form;
}

import { useEffect } from 'react';
import { holdForm } from '@/common/unsavedWork';
import { useBackButton } from '../useBackButton';

/**
 * For every screen with a form. Android's back button calls `leave`, as the form's own back button does. While
 * something is unsaved, a link opens over the form, and Back leads from there to the form again.
 */
export function useUnsavedForm(hasChanges: boolean, leave: () => void) {
  useBackButton(() => {
    leave();
    return true;
  });
  useEffect(() => (hasChanges ? holdForm() : undefined), [hasChanges]);
}

import { useEffect } from 'react';
import { holdForm } from '@/common/unsavedWork';
import { useBackButton } from '../useBackButton';

/**
 * For every screen with a form. Android's back button does what the form's own way out does, with its question if it has
 * one. While something is unsaved, links open over the form, and Back leads from them to the text.
 */
export function useUnsavedForm(hasChanges: boolean, leave: () => void) {
  useBackButton(() => {
    leave();
    return true;
  });
  useEffect(() => (hasChanges ? holdForm() : undefined), [hasChanges]);
}

import { useContext, useEffect, useEffectEvent } from 'react';
import { isFeedbackPublicationInProgress, isFeedbackSavingInProgress } from '@/data/selectors/activityFeedbacks';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { useAppSelector } from '@/store/hooks';

/** Calls `refresh` when the app stops sending corrections: a report fetched before that may lack them. */
export function useLateCorrections(refresh: () => void) {
  const { isOnTop } = useContext(PlaceContext);
  const isSending = useAppSelector(
    (state) => isFeedbackSavingInProgress(state) || isFeedbackPublicationInProgress(state),
  );
  const refreshInView = useEffectEvent(() => isOnTop() && refresh());
  useEffect(() => (isSending ? () => void refreshInView() : undefined), [isSending]);
}

import { useContext, useEffect, useEffectEvent } from 'react';
import { isFeedbackPublicationInProgress, isFeedbackSavingInProgress } from '@/data/selectors/activityFeedbacks';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { useAppSelector } from '@/store/hooks';

/** Asks for the figures again once corrections arrive that were still on their way when their teacher came back here. */
export function useLateCorrections(refresh: () => void) {
  const { isOnTop } = useContext(PlaceContext);
  const isSending = useAppSelector(
    (state) => isFeedbackSavingInProgress(state) || isFeedbackPublicationInProgress(state),
  );
  const refreshInView = useEffectEvent(() => isOnTop() && refresh());
  useEffect(() => (isSending ? () => void refreshInView() : undefined), [isSending]);
}

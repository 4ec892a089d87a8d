import { useCallback } from 'react';
import { removeExtraContent } from '@/actions/materials';
import { RequestError } from '@/common/RequestError';
import { logError } from '@/common/reports/log';
import type { ExtraContentData } from '@/model/records/materials';
import { show } from '@/platform/alerts';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** How one screen asks before a deletion. */
interface Question {
  title: string;
  message: string;
  cancel: string;
}

/**
 * Asks, and takes the material from its classes. `onConfirm` runs before the school answers. That it was not deleted is
 * told also to somebody who has gone elsewhere.
 */
export function useExtraContentRemoval({ title, message, cancel }: Question) {
  const dispatch = useAppDispatch();
  return useCallback(
    (extraContent: ExtraContentData, onConfirm?: () => void) => {
      const remove = async () => {
        onConfirm?.();
        try {
          const outcome = await dispatch(removeExtraContent(extraContent));
          const hasFailed = 'type' in outcome && outcome.type === 'DELETE_EXTRA_CONTENT_ERROR';
          if (!hasFailed || isGone(outcome.data.error)) return;
        } catch (error) {
          // No school year is known: nothing was sent.
          logError(error);
        }
        dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
      };
      show(title, message, [
        { text: cancel, style: 'cancel' },
        { text: 'Excluir', style: 'destructive', onPress: () => void remove().catch(logError) },
      ]);
    },
    [dispatch, title, message, cancel],
  );
}

const isGone = (error: unknown) => error instanceof RequestError && error.status === 404;

import { useCallback } from 'react';
import { deleteMaterial } from '@/actions/saveMaterial';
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
 * Asks, and then deletes the material for all its classes. `onConfirm` runs before the school answers. If the deletion
 * fails, a notice says so, even after the teacher has left the screen.
 */
export function useExtraContentRemoval({ title, message, cancel }: Question) {
  const dispatch = useAppDispatch();
  return useCallback(
    (extraContent: ExtraContentData, onConfirm?: () => void) => {
      const remove = async () => {
        onConfirm?.();
        try {
          await dispatch(deleteMaterial(extraContent));
        } catch (error) {
          logError(error);
          dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
        }
      };
      show(title, message, [
        { text: cancel, style: 'cancel' },
        { text: 'Excluir', style: 'destructive', onPress: () => void remove().catch(logError) },
      ]);
    },
    [dispatch, title, message, cancel],
  );
}

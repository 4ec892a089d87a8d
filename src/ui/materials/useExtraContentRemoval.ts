import { useCallback } from 'react';
import { deleteMaterial } from '@/actions/saveMaterial';
import { logError } from '@/common/reports/log';
import { joinWords } from '@/common/stringUtils';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import type { ExtraContentData } from '@/model/records/materials';
import { show } from '@/platform/alerts';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/** How one screen asks before a deletion. */
interface Question {
  title: string;
  /** The pronoun for what is deleted. */
  pronoun: 'ele' | 'ela';
  cancel: string;
}

/**
 * Asks, and then deletes the material for all its classes. `onConfirm` runs before the school answers. If the deletion
 * fails, a notice says so, even after the teacher has left the screen.
 */
export function useExtraContentRemoval({ title, pronoun, cancel }: Question) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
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
      const { data: groups } = getOrganizationStudentGroupsResource(getState());
      const names = (extraContent.studentGroupIds ?? []).flatMap((id) => groups?.[id]?.name ?? []);
      const losers = names.length > 1 ? `${joinWords(names)} não terão` : 'Sua turma não terá';
      show(title, `${losers} mais acesso a ${pronoun}`, [
        { text: cancel, style: 'cancel' },
        { text: 'Excluir', style: 'destructive', onPress: () => void remove().catch(logError) },
      ]);
    },
    [dispatch, getState, title, pronoun, cancel],
  );
}

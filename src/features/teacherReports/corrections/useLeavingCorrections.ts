import { useContext } from 'react';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { getActivityUnpublishedFeedbacks, getActivityUnsyncedFeedbacks } from '@/data/selectors/activityFeedbacks';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { useBackButton } from '@/kit/useBackButton';
import { show } from '@/platform/alerts';
import { useGetState } from '@/store/hooks';

const warnings = {
  unsaved: 'É possível que as alterações feitas não sejam salvas.',
  unreturned: 'Há correções que não foram devolvidas para a turma.',
};

/**
 * Returns the function that leaves the screen, as Android's back button does. Both ask first if corrections are not
 * saved, and with `warnsOfUnreturned` also if they are not handed back.
 */
export function useLeavingCorrections(activityId: string, { warnsOfUnreturned = false } = {}) {
  const navigator = useNavigator();
  const { close } = useContext(PlaceContext);
  const getState = useGetState();

  const findWarning = () => {
    if (getActivityUnsyncedFeedbacks(getState(), activityId).length > 0) return warnings.unsaved;
    const isUnreturned = warnsOfUnreturned && getActivityUnpublishedFeedbacks(getState(), activityId).length > 0;
    return isUnreturned ? warnings.unreturned : null;
  };
  const leave = () => {
    takeOverUnsavedWork(activityId);
    const warning = findWarning();
    if (!warning) {
      navigator.pop();
      return;
    }
    show('Deseja sair?', warning, [
      { text: 'Cancelar', style: 'cancel' },
      // Closes this very screen: a link may have covered it meanwhile.
      { text: 'Sair', onPress: close },
    ]);
  };
  useBackButton(() => {
    leave();
    return true;
  });
  return leave;
}

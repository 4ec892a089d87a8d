import { checkIfEmailExists } from '@/actions/invitations';
import { isTransientNetworkError } from '@/common/utils';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';

/** Whether an account has this address. If the question gets no answer, a notice says so. */
export const lookUpEmail =
  (email: string): Deferred<Promise<'found' | 'not found' | 'failed'>> =>
  async (dispatch) => {
    const outcome = await dispatch(checkIfEmailExists(email));
    if (outcome.type === 'EMAIL_FOUND') return 'found';
    if (outcome.type === 'EMAIL_NOT_FOUND') return 'not found';
    const isOffline = outcome.type === 'EMAIL_VALIDATION_FAILED' && isTransientNetworkError(outcome.error);
    const message = isOffline
      ? 'Problema de conexão com a internet.'
      : 'Algo deu errado na comunicação com servidor. Por favor, tente novamente';
    dispatch(triggerNotification(message, 'error'));
    return 'failed';
  };

import { useState } from 'react';
import { logout } from '@/actions/login';
import { resetPassword } from '@/actions/profile';
import { RequestError } from '@/common/RequestError';
import { track } from '@/common/reports/track';
import type { ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { openConversations } from '@/platform/services/customerMessaging';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { ForcedPasswordReset } from './ForcedPasswordReset';

/** For accounts whose password has expired. Only with a new one can they open the home. */
export function ForcedPasswordResetScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  // Kept, so that the screen still names its user while they are being signed out.
  const [user] = useState(useAppSelector((state) => state.user));
  const [isSaving, send] = useSending();

  const leave = async () => {
    await dispatch(logout());
    navigator.reset({ screen: 'Login' });
  };
  const save = (password: string) =>
    send(async () => {
      track('Pasword - User reset password', { 'User ID': user.membershipId });
      try {
        await dispatch(resetPassword(password));
      } catch (error) {
        // An earlier try may have set the password, which ends the session. The home has a dialog for that, but isn't
        // open: so this screen says it.
        const isOver = error instanceof RequestError && error.endsSession;
        if (isOver) await leave();
        dispatch(triggerNotification(isOver ? 'Sua sessão expirou!' : 'Erro ao atualizar a senha', 'error'));
        return;
      }
      await navigator.pushReset({ screen: 'Home' });
      dispatch(triggerNotification('Senha atualizada com sucesso', 'info'));
    });

  return (
    <ForcedPasswordReset
      isSaving={isSaving}
      onLeavePress={() => send(leave)}
      onSubmitPress={save}
      onSupportChatPress={openConversations}
      userName={user.name}
    />
  );
}

/*
 * Holds the state of a new answer and connects the form to the store, the attachments and the
 * sending. A press on send goes through `confirm`, which first asks for consent if a Drive file is
 * attached, and then to `send`. Leaving goes through one function, whether by the close button or
 * by way of `useUnsavedForm`.
 */
import { useContext, useEffect, useRef, useState } from 'react';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { useUnsavedForm } from '@/kit/forms/useUnsavedForm';
import type { ScreenNavigator } from '@/kit/navigation';
import { hasAnyDriveAttachment } from '@/model/attachments/attachmentUtils';
import { show } from '@/platform/alerts';
import { useAppDispatch, useAppSelector, useIsOnline } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { DrivePermissionRequestModal } from '@/ui/attachments/DrivePermissionRequestModal';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { useAttachments } from '@/ui/attachments/useAttachments';
import { PublicAnswerForm } from './PublicAnswerForm';
import { type PublicAnswerPlace, useSendPublicAnswer } from './useSendPublicAnswer';

interface PublicAnswerFormSceneProps extends PublicAnswerPlace {
  navigator: ScreenNavigator;
}

/** Where a teacher writes an answer for other teachers to read. Nothing of it is kept before it is sent. */
export function PublicAnswerFormScene({ navigator, ...place }: PublicAnswerFormSceneProps) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const isOnline = useIsOnline();
  const { close } = useContext(PlaceContext);
  const [text, setText] = useState('');
  const [entries, addAttachment, retryAttachment, removeAttachment] = useAttachments(user);
  const { isSending, send } = useSendPublicAnswer(place, text, entries);
  // Consent to share Drive files. Refusing returns it to 'unasked', so the next press on send asks
  // again; once 'allowed', it stays so while the form is mounted.
  const [sharing, setSharing] = useState<'unasked' | 'asking' | 'allowed'>('unasked');

  // The earlier status, kept so that only the change from online to offline notifies. A form
  // opened offline shows no notice from here.
  const wasOnline = useRef(isOnline);
  useEffect(() => {
    if (wasOnline.current && !isOnline) {
      dispatch(triggerNotification('Conecte-se a internet. Você está offline.', 'error'));
    }
    wasOnline.current = isOnline;
  }, [isOnline, dispatch]);

  const confirm = () => {
    // The entries are looked at on each press, so a Drive file added after an earlier try still
    // leads to the question.
    if (hasAnyDriveAttachment(entries) && sharing !== 'allowed') setSharing('asking');
    else void send();
  };
  // Spaces alone are no change, but a single attachment is, even one that failed to upload.
  const hasChanges = entries.length > 0 || !!text.trim();
  const leave = () => {
    // With nothing to lose it closes at once; otherwise only 'Sair' closes.
    if (!hasChanges) return close();
    show(
      'Atenção!',
      'Ao fechar o card sem enviar o conteúdo não iremos salvar um rascunho. Você irá perder os dados editados.',
      [
        { text: 'Sair', style: 'destructive', onPress: close },
        { text: 'Cancelar', style: 'cancel' },
      ],
    );
  };
  useUnsavedForm(hasChanges, leave);
  return (
    <>
      <PublicAnswerForm
        entries={entries}
        isOnline={isOnline}
        isSending={isSending}
        onAddAttachment={addAttachment}
        onAttachmentPress={({ id, object, status }) =>
          status === 'error' ? retryAttachment(id) : void openAttachment(object, navigator)
        }
        onClose={leave}
        onConfirm={confirm}
        onRemoveAttachment={removeAttachment}
        onTextChange={setText}
        text={text}
      />
      <DrivePermissionRequestModal
        isLoading={false}
        isOnline={isOnline}
        onAccept={() => {
          setSharing('allowed');
          // Calls `send` directly: the `confirm` of this render still sees 'asking' and would only
          // ask again.
          void send();
        }}
        onReject={() => setSharing('unasked')}
        visible={sharing === 'asking'}
      />
    </>
  );
}

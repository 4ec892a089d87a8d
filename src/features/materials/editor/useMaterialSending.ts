import { useCallback, useEffect, useRef } from 'react';
import { readDriveRefusal, type SharedFile } from '@/actions/googleDrive/shareDriveFiles';
import { isRefused } from '@/actions/writes/isRefused';
import { MissingRecordError } from '@/common/invariant';
import { RequestError } from '@/common/RequestError';
import { track } from '@/common/reports/track';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentDraft } from '@/model/records/materials';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { useDriveSharing } from '@/ui/attachments/useDriveSharing';
import { usePhotosUnderWay } from '@/ui/attachments/usePhotosUnderWay';

/** Sends an analytics event that tells why Google has refused to share a file. It must not name the file. */
function tellRefusedSharing(error: unknown, files: readonly SharedFile[]) {
  if (!(error instanceof RequestError)) return;
  const name = 'Extra Content - Failed changing drive file permissions';
  const { reason, message } = readDriveRefusal(error);
  const secrets = [...files.map(({ fileId }) => fileId), ...files.map(({ fileName }) => fileName)].filter(Boolean);
  track({ Mixpanel: name, Intercom: name }, () => ({
    'Error Code': error.status,
    'Error Reason': reason,
    'Error Message': secrets.reduce((text, secret) => text?.replaceAll(secret, '…'), message),
    'Accessed From': 'SyllabusFeed',
  }));
}

const tellFailure = (error: unknown) => {
  const isGone = error instanceof MissingRecordError;
  const refusal = isGone ? 'Esta postagem foi excluída' : 'A escola não aceitou esta postagem';
  return triggerNotification(isRefused(error) ? refusal : 'Não foi possível salvar. Verifique conexão', 'error');
};

interface Sending {
  entries: readonly AttachmentInForm[];
  onRetry(id: string): void;
  /** Gives the post with all that is attached by now. */
  getPost(): ExtraContentDraft;
  save(post: ExtraContentDraft): Promise<unknown>;
  onSaved(post: ExtraContentDraft): void;
}

/** Sends a post once its photos are uploaded and its Drive files shared. A notice tells the outcome on any screen. */
export function useMaterialSending({ entries, onRetry, getPost, save, onSaved }: Sending) {
  const dispatch = useAppDispatch();
  const isOpen = useIsOpen();
  const [isSending, startSending] = useSending();
  const havePhotosArrived = usePhotosUnderWay(entries, onRetry);
  const share = useDriveSharing(tellRefusedSharing);
  const latest = useLatest({ getPost, save });
  /** Whether the teacher has pressed "ENVIAR", and the post still waits for its photos or files. */
  const isHeldBack = useRef(false);
  const giveUp = useCallback(() => {
    if (isHeldBack.current) dispatch(tellFailure(null));
    isHeldBack.current = false;
  }, [dispatch]);
  useEffect(() => giveUp, [giveUp]);

  const send = () =>
    startSending(async ({ close }) => {
      isHeldBack.current = true;
      const isReady =
        (await havePhotosArrived()) &&
        (await share(latest.current.getPost().attachments.filter((one) => one.type === 'googleDriveFile')));
      isHeldBack.current = false;
      // Whoever has left before the post was on its way finds it in the form again.
      if (!isReady || !isOpen.current) return;
      const post = latest.current.getPost();
      try {
        await latest.current.save(post);
      } catch (error) {
        dispatch(tellFailure(error));
        return;
      }
      onSaved(post);
      dispatch(triggerNotification('Postagem criada com sucesso', 'success'));
      close();
    });
  return { isSending, isHeldBack, send, giveUp };
}

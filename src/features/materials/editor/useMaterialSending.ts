import { useEffect, useRef, useState } from 'react';
import { createMaterialSaving } from '@/actions/saveMaterialOnce';
import { RequestError } from '@/common/RequestError';
import { track } from '@/common/reports/track';
import { useIsOpen } from '@/kit/useIsOpen';
import { useLatest } from '@/kit/useLatest';
import { useSending } from '@/kit/useSending';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentDraft } from '@/model/records/materials';
import { useAppDispatch } from '@/store/hooks';
import type { UnansweredMaterial } from '@/store/materials/openMaterials';
import { triggerNotification } from '@/store/notifications/notification';
import { useDriveSharing } from '@/ui/attachments/useDriveSharing';
import { usePhotosUnderWay } from '@/ui/attachments/usePhotosUnderWay';

const tellRefusedSharing = (error: unknown) =>
  track('Extra Content - Failed changing drive file permissions', {
    'Error Code': error instanceof RequestError ? error.status : undefined,
    'Accessed From': 'SyllabusFeed',
  });

const notSaved = triggerNotification('Não foi possível salvar. Verifique conexão', 'error');

interface Sending {
  entries: readonly AttachmentInForm[];
  unanswered: Set<UnansweredMaterial>;
  /** With what is attached by now. */
  getPost(): ExtraContentDraft;
  onSaved(post: ExtraContentDraft): void;
}

/** Sends a post once its photos have arrived and its files can be read. The outcome is told wherever the teacher is. */
export function useMaterialSending({ entries, unanswered, getPost, onSaved }: Sending) {
  const dispatch = useAppDispatch();
  const isOpen = useIsOpen();
  const [isSending, startSending] = useSending();
  const [save] = useState(() => createMaterialSaving(unanswered));
  const havePhotosArrived = usePhotosUnderWay(entries);
  const share = useDriveSharing(tellRefusedSharing);
  const latest = useLatest(getPost);
  /** Sent by the teacher, and held back by its photos or files. */
  const isHeldBack = useRef(false);
  useEffect(
    () => () => {
      if (isHeldBack.current) dispatch(notSaved);
    },
    [dispatch],
  );

  const send = () =>
    startSending(async ({ close }) => {
      isHeldBack.current = true;
      const isReady =
        (await havePhotosArrived()) &&
        (await share(latest.current().attachments.filter((one) => one.type === 'googleDriveFile')));
      isHeldBack.current = false;
      // Whoever has left before the post was on its way has given it up.
      if (!isReady || !isOpen.current) return;
      const post = latest.current();
      if (await dispatch(save(post))) {
        onSaved(post);
        dispatch(triggerNotification('Postagem criada com sucesso', 'success'));
        close();
      } else {
        dispatch(notSaved);
      }
    });
  return { isSending, send };
}

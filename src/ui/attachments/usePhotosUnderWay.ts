import { useEffect, useRef } from 'react';
import { useLatest } from '@/kit/useLatest';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import { isAnyAttachmentUploading } from '@/model/attachments/attachmentUtils';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

const photoFailed = triggerNotification('Uma foto não foi enviada. Tente de novo ou remova a foto', 'error');

/**
 * Gives a function that waits for the photos being uploaded, and tells whether all of them have arrived. With `retry`,
 * those that have failed before are tried once more; without it they are not waited for.
 */
export function usePhotosUnderWay(entries: readonly AttachmentInForm[], retry?: (id: string) => void) {
  const dispatch = useAppDispatch();
  const latest = useLatest(entries);
  const resume = useRef<(() => void) | null>(null);
  useEffect(() => {
    if (!isAnyAttachmentUploading(entries)) resume.current?.();
  }, [entries]);

  return async () => {
    const failed = retry ? latest.current.filter(({ status }) => status === 'error') : [];
    const awaited = [...latest.current.filter(({ status }) => status === 'loading'), ...failed].map(({ id }) => id);
    if (awaited.length > 0) {
      await new Promise<void>((resolve) => {
        resume.current = resolve;
        for (const { id } of failed) retry?.(id);
      });
    }
    const haveArrived = !latest.current.some(({ id, status }) => status === 'error' && awaited.includes(id));
    if (!haveArrived) dispatch(photoFailed);
    return haveArrived;
  };
}

import { useEffect, useRef } from 'react';
import { useLatest } from '@/kit/useLatest';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import { isAnyAttachmentUploading } from '@/model/attachments/attachmentUtils';

/** Gives a function that waits for the photos being uploaded, and tells whether all of them have arrived. */
export function usePhotosUnderWay(entries: readonly AttachmentInForm[]) {
  const latest = useLatest(entries);
  const resume = useRef<(() => void) | null>(null);
  const isUploading = isAnyAttachmentUploading(entries);
  useEffect(() => {
    if (!isUploading) resume.current?.();
  }, [isUploading]);

  return async () => {
    const awaited = latest.current.filter(({ status }) => status === 'loading').map(({ id }) => id);
    if (awaited.length > 0) {
      await new Promise<void>((resolve) => {
        resume.current = resolve;
      });
    }
    return !latest.current.some(({ id, status }) => status === 'error' && awaited.includes(id));
  };
}

import type { Attachment } from '@/model/records/attachment';
import { attachmentsAdapter } from './attachmentsAdapter';

/** One of a newer kind came from the service and goes back as it came: it must not hold up all other answers. */
export const writeAttachments = (attachments: readonly Attachment[]) =>
  attachments.flatMap((attachment): object[] => {
    try {
      return attachmentsAdapter.toRemote([attachment]);
    } catch {
      return [attachment];
    }
  });

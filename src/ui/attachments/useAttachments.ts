import { useEffect, useReducer, useState } from 'react';
import { copyDriveThumbnail, type UploadPlace, uploadAttachment } from '@/actions/attachments/attachmentUploads';
import { fetchLinkMetadata } from '@/actions/attachments/fetchLinkMetadata';
import { logError } from '@/common/reports/log';
import { useSecondTaps } from '@/kit/touch/useSecondTaps';
import { type AttachmentInForm, attachmentsReducer, type NewAttachment } from '@/model/attachments/attachmentsReducer';
import type { User } from '@/model/models/User';
import type { Attachment } from '@/model/records/attachment';
import { toPresentFolder } from '@/store/persistence/fixLocalIOSImageURIs';

type Uploader = Pick<User, 'token'>;

/** New forms go on counting: if an id were used twice, a late upload could change an entry of another form. */
let lastId = 0;
const nextId = () => {
  lastId += 1;
  return String(lastId);
};

const enter = (attached: readonly (Attachment | AttachmentInForm)[]) =>
  attached.map(
    (one): AttachmentInForm =>
      'object' in one ? { ...one, id: nextId() } : { id: nextId(), status: 'success', data: undefined, object: one },
  );

/**
 * The attachments of a form. Added photos are uploaded in the background. `initial` has the attachments of a saved
 * record, or the entries of a form that was open when the phone ended the app: unfinished uploads begin again.
 */
export function useAttachments(
  user: Uploader,
  initial: readonly (Attachment | AttachmentInForm)[] = [],
  endpoint: UploadPlace = 'extra-content',
) {
  const [entries, dispatch] = useReducer(attachmentsReducer, initial, enter);
  const isSecondTap = useSecondTaps();

  async function upload(id: string, data: NewAttachment) {
    try {
      dispatch({ type: 'upload succeeded', id, found: await complete(user, data, endpoint) });
    } catch (error) {
      logError(error);
      dispatch({ type: 'upload failed', id });
    }
  }

  const [resume] = useState(() => () => {
    for (const { id, data, status } of entries) if (status === 'loading' && data) void upload(id, data);
  });
  useEffect(resume, [resume]);

  const addAttachment = (data: NewAttachment) => {
    const id = nextId();
    dispatch({ type: 'attachment added', id, data });
    void upload(id, data);
  };
  const retryAttachment = (id: string) => {
    const failed = entries.find((entry) => entry.id === id && entry.status === 'error');
    if (!failed?.data) return;
    dispatch({ type: 'upload retried', id });
    void upload(id, failed.data);
  };
  const removeAttachment = (id: string) => {
    if (!isSecondTap()) dispatch({ type: 'attachment removed', id });
  };
  const resetAttachments = () => dispatch({ type: 'reset' });
  const reorderAttachments = (fromIndex: number, toIndex: number) => dispatch({ type: 'reorder', fromIndex, toIndex });
  return [entries, addAttachment, retryAttachment, removeAttachment, resetAttachments, reorderAttachments] as const;
}

/** Gets what an attachment lacks when it is added, such as the address of its uploaded picture. */
async function complete(user: Uploader, data: NewAttachment, endpoint: UploadPlace): Promise<object> {
  switch (data.type) {
    case 'uri':
      return fetchLinkMetadata(user, data.uri);
    case 'image': {
      const options = { providedFilename: data.fileName ?? undefined, endpoint };
      const { url } = await uploadAttachment(user, toPresentFolder(data.image), data.mimeType, options);
      return { image: url };
    }
    case 'googleDriveFile':
      return { thumbnail: await copyDriveThumbnail(user, data) };
    case 'imageUri':
      return {};
  }
}

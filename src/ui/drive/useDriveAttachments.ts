import { useEffect, useRef } from 'react';
import { uploadThumbnail } from '@/actions/attachments/attachmentUploads';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { logError } from '@/common/reports/log';
import { toFileTypeData } from '@/model/attachments/fileTypes';
import type { User } from '@/model/models/User';
import type { Attachment } from '@/model/records/attachment';
import { useLatest } from '../useLatest';

interface Owner {
  attachments: readonly Attachment[];
  /** Keeps them, and hands them back as `attachments`. Absent once the list is closed. */
  onChange?: (attachments: Attachment[]) => void;
  user?: Pick<User, 'token'>;
}

/** Adds files to its owner's list and removes them. A file counts at once; its thumbnail follows, or stays away. */
export function useDriveAttachments({ attachments, onChange, user }: Owner) {
  const owner = useLatest({ attachments, onChange });
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  /** Several changes may come before the owner hands the first one back. */
  const change = (to: (now: readonly Attachment[]) => Attachment[]) => {
    const changed = to(owner.current.attachments);
    owner.current = { ...owner.current, attachments: changed };
    owner.current.onChange?.(changed);
  };

  const addThumbnail = async ({ id, name, mimeType, thumbnailLink }: DriveFile) => {
    if (!user || !thumbnailLink || !toFileTypeData(mimeType).hasThumbnail) return;
    const { url } = await uploadThumbnail(user, thumbnailLink, name);
    const isWithout = (one: Attachment) => one.type === 'googleDriveFile' && one.fileId === id && !one.thumbnail;
    // Nothing that comes late may open a closed answer again.
    if (!isHere.current || !owner.current.onChange || !owner.current.attachments.some(isWithout)) return;
    change((now) => now.map((one) => (isWithout(one) ? { ...one, thumbnail: url } : one)));
  };

  return {
    add(files: readonly DriveFile[]) {
      const added = files.map(({ id, name, mimeType }) => ({
        type: 'googleDriveFile' as const,
        fileId: id,
        fileName: name,
        mimeType,
      }));
      change((now) => [...now, ...added]);
      for (const file of files) addThumbnail(file).catch(logError);
    },
    remove: (attachment: Attachment) => change((now) => now.filter((one) => one !== attachment)),
  };
}

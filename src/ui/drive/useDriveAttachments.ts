import { useEffect, useRef } from 'react';
import { copyDriveThumbnail } from '@/actions/attachments/attachmentUploads';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { logError } from '@/common/reports/log';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { useSecondTaps } from '@/kit/touch/useSecondTaps';
import { useLatest } from '@/kit/useLatest';
import { describeAttachment } from '@/model/attachments/attachmentsReducer';
import type { User } from '@/model/models/User';
import type { Attachment } from '@/model/records/attachment';

interface Owner {
  attachments: readonly Attachment[];
  /** Keeps them, and hands them back as `attachments`. Absent once the list is closed. */
  onChange?: (attachments: Attachment[]) => void;
  user?: Pick<User, 'token'>;
}

/** Adds files to its owner's list and removes them. A file counts at once; its thumbnail follows, or stays away. */
export function useDriveAttachments({ attachments, onChange, user }: Owner) {
  const owner = useLatest({ attachments, onChange });
  const isSecondTap = useSecondTaps();
  /** Another one once the list is gone or handed in: nothing that comes late may open its answer again. */
  const turn = useRef(0);
  useEffect(() => {
    const end = () => {
      turn.current += 1;
    };
    const release = holdUnsavedWork(end);
    return () => {
      release();
      end();
    };
  }, []);

  /** Several changes may come before the owner hands the first one back. */
  const change = (to: (now: readonly Attachment[]) => Attachment[]) => {
    const changed = to(owner.current.attachments);
    owner.current = { ...owner.current, attachments: changed };
    owner.current.onChange?.(changed);
  };

  const addThumbnail = async (file: DriveFile) => {
    const turnBefore = turn.current;
    const thumbnail = user && (await copyDriveThumbnail(user, file));
    if (!thumbnail || turn.current !== turnBefore) return;
    const isWithout = (one: Attachment) => one.type === 'googleDriveFile' && one.fileId === file.id && !one.thumbnail;
    if (!owner.current.onChange || !owner.current.attachments.some(isWithout)) return;
    change((now) => now.map((one) => (isWithout(one) ? { ...one, thumbnail } : one)));
  };

  return {
    add(files: readonly DriveFile[]) {
      const added = files.map((file) => describeAttachment({ type: 'googleDriveFile', ...file }));
      change((now) => [...now, ...added]);
      for (const file of files) addThumbnail(file).catch(logError);
    },
    remove(attachment: Attachment) {
      if (!isSecondTap()) change((now) => now.filter((one) => one !== attachment));
    },
  };
}

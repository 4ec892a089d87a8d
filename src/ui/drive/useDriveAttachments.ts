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
  /** Keeps the list, and hands it back as `attachments`. Absent where the list can't be changed. */
  onChange?: (attachments: Attachment[]) => void;
  user?: Pick<User, 'token'>;
}

/** Adds files to `attachments` and removes them. A file is added at once, though its thumbnail may come later. */
export function useDriveAttachments({ attachments, onChange, user }: Owner) {
  const owner = useLatest({ attachments, onChange });
  const isSecondTap = useSecondTaps();
  /** Counts up when the list is gone or handed in: a thumbnail that comes later is no longer added to it. */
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

  /** Changes the latest list: several changes may come before `attachments` has the first one. */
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

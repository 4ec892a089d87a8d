import { useState } from 'react';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { useIsOnline } from '@/store/hooks';
import { DrivePermissionRequestModal } from './DrivePermissionRequestModal';
import { useDriveSharing } from './useDriveSharing';

interface ChosenFilesSharingProps {
  /** The files that were chosen just now; empty once their owner has decided. */
  files: readonly DriveFile[];
  onDecided(files: readonly DriveFile[]): void;
}

/** Asks who may read the files. If one of them could not be shared, the question stays for another try. */
export function ChosenFilesSharing({ files, onDecided }: ChosenFilesSharingProps) {
  const isOnline = useIsOnline();
  const share = useDriveSharing();
  const [isSharing, setSharing] = useState(false);
  const allow = async () => {
    setSharing(true);
    const areShared = await share(files.map(({ id, name }) => ({ fileId: id, fileName: name })));
    setSharing(false);
    if (areShared) onDecided(files);
  };
  return (
    <DrivePermissionRequestModal
      isLoading={isSharing}
      isOnline={isOnline}
      onAccept={allow}
      onReject={() => onDecided(files)}
      visible={files.length > 0}
    />
  );
}

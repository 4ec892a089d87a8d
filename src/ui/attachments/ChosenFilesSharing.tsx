import { useState } from 'react';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { useIsOnline } from '@/store/hooks';
import { DrivePermissionRequestModal } from './DrivePermissionRequestModal';
import { useDriveSharing } from './useDriveSharing';

interface ChosenFilesSharingProps {
  /** Those that were chosen just now; none once their owner has decided. */
  files: readonly DriveFile[];
  onDecided(files: readonly DriveFile[]): void;
}

/** Asks who may read the files. The question stays while one of them could not be shared: it can be tried again there. */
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

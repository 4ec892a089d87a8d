import { useEffect, useEffectEvent, useState } from 'react';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { FilePickerModal } from './FilePickerModal';
import { useDriveSearch } from './useDriveSearch';
import { useGoogleDriveIntegration } from './useGoogleDriveIntegration';

interface GDriveFilePickerContainerProps {
  /** In the order in which they were selected. */
  onPickFiles(files: readonly DriveFile[]): void;
  /** The picker asks to be closed: its owner must stop drawing it. */
  onClose(): void;
}

/** Lets people choose files of their Google Drive, once they have let the app in. */
export function GDriveFilePickerContainer({ onPickFiles, onClose }: GDriveFilePickerContainerProps) {
  const dispatch = useAppDispatch();
  const { getDriveAccessToken } = useGoogleDriveIntegration();
  const [accessToken, setAccessToken] = useState<string | null>(null);
  const [isRefused, setIsRefused] = useState(false);
  const [searchText, setSearchText] = useState('');
  const { files, loading, hasError, loadMore } = useDriveSearch(searchText, accessToken);

  useEffect(() => {
    let isOpen = true;
    getDriveAccessToken().then(
      (token) => isOpen && setAccessToken(token),
      () => isOpen && setIsRefused(true),
    );
    return () => {
      isOpen = false;
    };
  }, [getDriveAccessToken]);

  const hasFailed = isRefused || hasError;
  const leave = useEffectEvent(() => {
    dispatch(triggerNotification('Erro na conexão com o Google Drive.', 'error'));
    onClose();
  });
  useEffect(() => {
    if (hasFailed) leave();
  }, [hasFailed]);

  return (
    <FilePickerModal
      files={files}
      isLoading={loading}
      isOnline
      visible={!hasFailed}
      searchText={searchText}
      onChangeSearchText={setSearchText}
      onEndReached={loadMore}
      onPickFiles={onPickFiles}
      onClose={onClose}
    />
  );
}
GDriveFilePickerContainer.displayName = 'GDriveFilePickerContainer';

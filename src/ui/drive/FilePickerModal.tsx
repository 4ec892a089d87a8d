import { useCallback, useState } from 'react';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { SafeModal } from '@/kit/modals/SafeModal';
import { FilePickerList, type FileSearch } from './FilePickerList';

interface FilePickerModalProps extends Omit<FileSearch, 'files'> {
  files?: readonly DriveFile[];
  visible: boolean;
  /** In the order in which they were selected, from all searches. */
  onPickFiles(files: readonly DriveFile[]): void;
}

/** A sheet with files, over the whole screen. It holds the selection. */
export function FilePickerModal({ files = [], visible, onPickFiles, onClose, ...search }: FilePickerModalProps) {
  const [selectedFiles, setSelectedFiles] = useState<readonly DriveFile[]>([]);
  const toggleSelection = useCallback((file: DriveFile) => {
    setSelectedFiles((selected) => {
      const others = selected.filter(({ id }) => id !== file.id);
      return others.length < selected.length ? others : [...selected, file];
    });
  }, []);
  const clear = () => setSelectedFiles([]);
  const close = () => {
    clear();
    onClose();
  };
  return (
    <SafeModal visible={visible} animationType="slide" onRequestClose={close}>
      <FilePickerList
        {...search}
        files={files}
        selectedFiles={selectedFiles}
        toggleSelection={toggleSelection}
        onClearSelection={clear}
        confirmSelection={() => {
          onPickFiles(selectedFiles);
          close();
        }}
        onClose={close}
      />
    </SafeModal>
  );
}
FilePickerModal.displayName = 'FilePickerModal';

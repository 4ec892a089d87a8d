import type { SharedFile } from '@/actions/googleDrive/shareDriveFiles';
import { logError } from '@/common/reports/log';
import { useIsOpen } from '@/kit/useIsOpen';
import { show } from '@/platform/alerts';
import { useGoogleDriveIntegration } from '@/ui/drive/useGoogleDriveIntegration';

/** Gives a function that lets whoever has the link read the files, and tells whether all of them can be read. */
export function useDriveSharing(onRefused?: (error: unknown, files: readonly SharedFile[]) => void) {
  const { getDriveAccessToken, addReadingPermissionForAnyone } = useGoogleDriveIntegration();
  const isOpen = useIsOpen();

  return async (files: readonly SharedFile[]) => {
    if (files.length === 0) return true;
    const accessToken = await getDriveAccessToken().catch(logError);
    if (!accessToken) {
      if (isOpen.current) show('Ops!', 'Aconteceu algo inesperado. Tente novamente!', [{ text: 'Fechar' }]);
      return false;
    }
    try {
      await addReadingPermissionForAnyone(accessToken, files);
      return true;
    } catch (error) {
      // `addReadingPermissionForAnyone` has already told the person about the failure.
      onRefused?.(error, files);
      return false;
    }
  };
}

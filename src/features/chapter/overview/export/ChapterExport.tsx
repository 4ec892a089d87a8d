import { useState } from 'react';
import { Image } from 'react-native';
import { exportChapterToDrive } from '@/actions/exportChapterToDrive';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import wink from '@/img/icEmojiWink.png';
import { SaveSuccess } from '@/kit/feedback/SaveSuccess';
import { openLink } from '@/kit/openLink';
import { useIsOpen } from '@/kit/useIsOpen';
import { useSending } from '@/kit/useSending';
import type { Chapter } from '@/model/models/Chapter';
import { useAppDispatch, useAppSelector, useIsOnline } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { ExportQuestion } from '@/ui/drive/ExportQuestion';
import { useGoogleDriveIntegration } from '@/ui/drive/useGoogleDriveIntegration';

interface ChapterExportProps {
  chapter: Chapter;
  syllabusId: string;
  visible: boolean;
  onClose(): void;
  onExported(): void;
}

/** Brings a chapter to the person's Drive as a PDF. The outcome shows even if the dialog was closed meanwhile. */
export function ChapterExport({ chapter, syllabusId, visible, onClose, onExported }: ChapterExportProps) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  const user = useAppSelector((state) => state.user);
  const { getDriveAccessToken } = useGoogleDriveIntegration();
  const [isExporting, send] = useSending();
  const [address, setAddress] = useState<string | null>(null);
  const isOpen = useIsOpen();

  /** Tells of a failure, but no longer to somebody who has left the chapter. */
  const tell = (text: string) => (error: unknown) => {
    logError(error);
    if (isOpen.current) dispatch(triggerNotification(text, 'error'));
  };
  async function run() {
    const driveToken = await getDriveAccessToken().catch(tell('Erro na conexão com o Google Drive.'));
    if (!driveToken) return;
    const { id: chapterId, versionId } = chapter;
    const asked = { chapterId, versionId, syllabusId, showExclusive: !user.isStudent() };
    const exported = await exportChapterToDrive(user, driveToken, asked).catch(tell('Erro ao exportar conteúdo.'));
    if (!exported) return;
    setAddress(exported);
    onExported();
  }
  const confirm = () =>
    send(async () => {
      await run();
      onClose();
    });
  return (
    <>
      <ExportQuestion
        isExporting={isExporting}
        isOnline={isOnline}
        onClose={onClose}
        onConfirm={confirm}
        picture={<Image accessibilityLabel="" source={wink} />}
        promise="Tenha o conteúdo impresso quando você quiser!"
        text="Ao exportar, você terá este capítulo em PDF no seu Google Drive."
        title="Exportar PDF para impressão"
        visible={visible}
      />
      <SaveSuccess
        mainMessage="Agora, é só abrir no Drive e imprimir o PDF."
        onDismiss={() => setAddress(null)}
        onOpenPress={() => {
          if (!address) return;
          void openLink(address);
          track('GoogleDrive - Open Link', { url: address });
          setAddress(null);
        }}
        visible={address !== null}
      />
    </>
  );
}

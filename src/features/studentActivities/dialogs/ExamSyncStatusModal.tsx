import { Image } from 'react-native';
import connectionError from '@/img/connectionError.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { LiveText } from '@/kit/feedback/LiveText';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import type { ExamSyncStatus } from '@/store/exams/examSyncStatus';
import { ActivityModal, type SheetProps } from './ActivityModal';
import { ChangeDeviceModalContent } from './ChangeDeviceModalContent';
import { dialogStyles } from './dialogStyles';

interface ExamSyncStatusModalProps extends SheetProps {
  /** How the student's request to begin the exam, or to take it over, is getting on. */
  status?: ExamSyncStatus;
  examHasStartedInAnotherSession: boolean;
  closeModal(): void;
  onSyncExam(): void;
  onChangeDeviceConfirm(): void;
}

/** Shows how the start of an exam is getting on, and offers to take the exam over from another device. */
export function ExamSyncStatusModal({
  status,
  examHasStartedInAnotherSession,
  onSyncExam,
  onChangeDeviceConfirm,
  ...sheet
}: ExamSyncStatusModalProps) {
  if (status === 'pending') {
    return (
      <ActivityModal {...sheet} title="Carregando sua prova...">
        <BaseSpinner />
      </ActivityModal>
    );
  }
  if (status === 'error' || status === 'device-change-error') {
    return (
      <ActivityModal {...sheet} title="Não foi possível carregar sua prova">
        <Image accessibilityLabel="" resizeMode="contain" source={connectionError} style={dialogStyles.picture} />
        <LiveText style={dialogStyles.text}>Ops, parece que algo deu errado. Tente novamente.</LiveText>
        <ChipButton
          label="Tentar novamente"
          onPress={status === 'error' ? onSyncExam : onChangeDeviceConfirm}
          size="LARGE"
          width={288}
        />
      </ActivityModal>
    );
  }
  if (!examHasStartedInAnotherSession) return <ActivityModal {...sheet} title="" />;
  return (
    <ActivityModal {...sheet} title="Você está fazendo esta prova em outro lugar.">
      <ChangeDeviceModalContent
        closeModal={sheet.closeModal}
        onChangeDeviceConfirm={onChangeDeviceConfirm}
        processing={status === 'processing-device-change'}
      />
    </ActivityModal>
  );
}

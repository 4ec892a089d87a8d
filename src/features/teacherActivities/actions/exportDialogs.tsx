/*
 * Draws the three dialogs of an export to Google Drive: the question before it, the failure and
 * the success. They hold no state: the caller decides which one is visible and carries out what
 * the buttons ask for. The first two share their base props and the Buttons component, which swaps
 * the buttons for a spinner while an export runs. The third appears when there is nothing left to
 * send, so it needs neither.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import exportError from '@/img/ExportErrorIllustration.png';
import exportSuccess from '@/img/examSuccessfullySent.png';
import googleDrive from '@/img/googleDrive.png';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { CenteredModal } from '@/kit/modals/CenteredModal';

/**
 * Common to the question and the failure, the two dialogs from which an export can be started.
 */
interface ExportDialogProps {
  isVisible: boolean;
  /**
   * Hides both buttons, the one for going back included, so no second export can be started from
   * the dialog. A close request from the modal itself still reaches onClose.
   */
  isExporting: boolean;
  /**
   * When false, only the main button is disabled. The dialog can still be closed with the other
   * one.
   */
  isOnline: boolean;
  /**
   * Called by the second button as well as by the modal's own request to close, so both ways out
   * do the same.
   */
  onClose(): void;
}

/**
 * The flag for a coordinator changes the title, picture, text and label of the main button. The
 * flow stays the same.
 */
interface ActivityExportModalProps extends ExportDialogProps {
  /** Whether a coordinator wants to read a colleague's draft. */
  isCoordinatorReviewingDraft: boolean;
  /**
   * Called by the main button in both variants, whether it offers to export or to view in Drive.
   * The dialog does not close itself afterwards: that is up to the caller, through isVisible.
   */
  onSavePress(): void;
}

/** Asks before an activity is written to Google Drive. */
export const ActivityExportModal = ({
  isVisible,
  isExporting,
  isOnline,
  isCoordinatorReviewingDraft: isReviewing,
  onSavePress,
  onClose,
}: ActivityExportModalProps) => (
  <CenteredModal onRequestClose={onClose} primaryColor={colors.DARK_BLUE} visible={isVisible}>
    <CenteredModal.Title>
      {isReviewing ? 'Visualize rascunhos de docentes via Google Drive' : 'Deseja exportar esta atividade?'}
    </CenteredModal.Title>
    {isReviewing ? (
      <Image source={googleDrive} style={styles.drive} />
    ) : (
      <MaterialCommunityIcons color={colors.DARK_BLUE} name="google-drive" size={40} />
    )}
    <Text style={styles.text}>
      {isReviewing
        ? 'Rascunhos de docentes podem ser exportados para seu Google Drive. Assim você poderá utilizar o documento para fazer edições, comentários e compartilhar com docentes.'
        : 'Ao exportar, você poderá concluir a edição da sua atividade no seu Google Drive.'}
    </Text>
    <Buttons isExporting={isExporting}>
      <CenteredModal.Button
        isDisabled={!isOnline}
        isPrimary
        label={isReviewing ? 'VER NO GOOGLE DRIVE' : 'Exportar Agora'}
        onPress={onSavePress}
      />
      <CenteredModal.Button label="Voltar" onPress={onClose} />
    </Buttons>
  </CenteredModal>
);

/** Says that the export has failed, and offers to try again. */
export const ActivityExportErrorModal = ({
  isVisible,
  isExporting,
  isOnline,
  onTryAgainPress,
  onClose,
}: ExportDialogProps & { onTryAgainPress(): void }) => (
  <CenteredModal onRequestClose={onClose} primaryColor={colors.DARK_BLUE} visible={isVisible}>
    <CenteredModal.Title>Não foi possível concluir a exportação</CenteredModal.Title>
    <Text style={styles.text}>
      Houve algum problema técnico ao exportar sua prova para o Google Drive. Você pode tentar novamente agora ou voltar
      mais tarde!
    </Text>
    <Image source={exportError} style={styles.picture} />
    <Buttons isExporting={isExporting}>
      <CenteredModal.Button isDisabled={!isOnline} isPrimary label="Tentar novamente" onPress={onTryAgainPress} />
      <CenteredModal.Button label="Fechar" onPress={onClose} />
    </Buttons>
  </CenteredModal>
);

/**
 * Stands apart from ExportDialogProps: no export is running, and the buttons work whether or not
 * the device is online.
 */
interface ActivityExportSuccessModalProps {
  visible: boolean;
  /**
   * The fixed sentence below the title begins with "Ela", so the title has to name, in the
   * feminine, what was exported.
   */
  modalTitle: string;
  /**
   * Only reports the press. Opening the document and hiding the dialog are left to the caller.
   */
  onRequestOpenOnDrive(): void;
  onRequestClose(): void;
}

/** Says that the activity is now in the person's Drive. */
export const ActivityExportSuccessModal = ({
  visible,
  modalTitle,
  onRequestOpenOnDrive,
  onRequestClose,
}: ActivityExportSuccessModalProps) => (
  <CenteredModal onRequestClose={onRequestClose} primaryColor={colors.DARK_BLUE} visible={visible}>
    <CenteredModal.Title>{modalTitle}</CenteredModal.Title>
    <Text style={styles.text}>Ela está disponível no seu Google Drive.</Text>
    <Image source={exportSuccess} style={styles.picture} />
    <CenteredModal.Button isPrimary label="Abrir no Drive" onPress={onRequestOpenOnDrive} />
    <CenteredModal.Button label="Fechar" onPress={onRequestClose} />
  </CenteredModal>
);

/** The buttons of a dialog. During the export a spinner takes their place. */
const Buttons = ({ isExporting, children }: { isExporting: boolean; children: ReactNode }) =>
  isExporting ? <BaseSpinner /> : <View style={styles.buttons}>{children}</View>;

/**
 * A picture is 240 wide but never wider than its dialog. In a space of 200 it shrinks to 200 and
 * keeps its height of 170, and "contain" then fits the whole image in without cropping it.
 */
const styles = styleSheet.create({
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
    lineHeight: 21,
    textAlign: 'center',
  },
  drive: { height: 120, width: 108 },
  picture: { height: 170, maxWidth: '100%', resizeMode: 'contain', width: 240 },
  buttons: { gap: 16 },
});

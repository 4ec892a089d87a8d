import { Image } from 'react-native';
import { colors } from '@/common/styles/colors';
import fullAccess from '@/img/full_access.png';
import { Callout } from '@/kit/feedback/Callout';
import { CenteredModal } from '@/kit/modals/CenteredModal';

interface ActivityFeedbackSubmitModalProps {
  isVisible: boolean;
  onClose(): void;
  onConfirmPress(): void;
}

/** Asks before the grades of an exam are handed back: with them the class gets to see the whole exam. */
export const ActivityFeedbackSubmitModal = ({
  isVisible,
  onClose,
  onConfirmPress,
}: ActivityFeedbackSubmitModalProps) => (
  <CenteredModal onRequestClose={onClose} primaryColor={colors.DARK_BLUE} visible={isVisible}>
    <CenteredModal.Title>Deseja devolver todas as correções?</CenteredModal.Title>
    <Callout mode="warning">Para devolver as correções o acesso total à prova será liberado para a turma.</Callout>
    <Image accessibilityLabel="" source={fullAccess} />
    <CenteredModal.Button
      isPrimary
      label="Confirmar"
      onPress={() => {
        onConfirmPress();
        onClose();
      }}
    />
    <CenteredModal.Button label="Cancelar" onPress={onClose} />
  </CenteredModal>
);

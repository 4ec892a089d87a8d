import { Image, Text } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import exam from '@/img/examsIcon.png';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';
import { dialogStyles } from './dialogStyles';

interface ConfirmExamDeliveryModalProps {
  visible: boolean;
  userName: string;
  onClose(): void;
  onConfirm(): void;
}

/** Asks before an exam is handed in once and for all. */
export const ConfirmExamDeliveryModal = ({ visible, userName, onClose, onConfirm }: ConfirmExamDeliveryModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onClose} visible={visible}>
    <FinalSegmentsCenteredModal.Title>{`${userName}, tem certeza de que deseja entregar a prova?`}</FinalSegmentsCenteredModal.Title>
    <Image accessibilityLabel="" source={exam} style={styles.picture} />
    <Text style={dialogStyles.text}>
      Ainda há tempo disponível para fazer a prova. Depois de entregá-la, você não poderá mudar as respostas.
    </Text>
    <FinalSegmentsCenteredModal.Button isPrimary label="Voltar para a prova" onPress={onClose} width="auto" />
    <FinalSegmentsCenteredModal.Button label="Entregar prova" onPress={onConfirm} width="auto" />
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({ picture: { height: 64, width: 64 } });

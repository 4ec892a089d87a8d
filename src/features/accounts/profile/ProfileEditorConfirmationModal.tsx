import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface ProfileEditorConfirmationModalProps {
  visible: boolean;
  showChangedClassWarning: boolean;
  onConfirm(): void;
  onCancel(): void;
}

export const ProfileEditorConfirmationModal = ({
  visible,
  showChangedClassWarning,
  onConfirm,
  onCancel,
}: ProfileEditorConfirmationModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onCancel} primaryColor={colors.VANTEL_PURPLE} visible={visible}>
    <FinalSegmentsCenteredModal.Title>Confirmar alterações?</FinalSegmentsCenteredModal.Title>
    <MaterialCommunityIcons color={colors.FEEDBACK_ATTENTION_DARKEST} name="alert" size={40} />
    <Text style={styles.text}>
      Certifique-se de que está com os dados corretos antes de salvar, essa informação atualizará apenas no seu perfil,
      para alterar o nome em relatórios da escola procure o suporte ou a coordenação.
    </Text>
    {showChangedClassWarning && (
      <Text style={styles.text}>
        <Text style={styles.bold}>Importante</Text>: as atividades de professores e professoras que não encerraram na
        turma atual serão excluídas. Você também será adicionado(a) às atividades abertas da nova turma.
      </Text>
    )}
    <FinalSegmentsCenteredModal.Button isPrimary label="Confirmar" onPress={onConfirm} />
    <FinalSegmentsCenteredModal.Button label="Cancelar" onPress={onCancel} />
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  bold: { fontFamily: 'Lato-Bold' },
});

import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface UnsavedChangesModalProps {
  buttonColor: string;
  visible: boolean;
  onDiscardChangesAndLeavePress(): void;
  onDismissModalAndKeepEditingPress(): void;
}

/** Asks before a plan is left with changes that nobody has saved. */
export const UnsavedChangesModal = ({
  buttonColor,
  visible,
  onDiscardChangesAndLeavePress: leave,
  onDismissModalAndKeepEditingPress: stay,
}: UnsavedChangesModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={stay} primaryColor={buttonColor} visible={visible}>
    <FinalSegmentsCenteredModal.Title>Atenção!</FinalSegmentsCenteredModal.Title>
    <MaterialCommunityIcons color={colors.NEUTRAL_XXDARK} name="alert" size={40} />
    <Text style={styles.text}>Ao sair, todas suas alterações serão descartadas.</Text>
    <FinalSegmentsCenteredModal.Button isPrimary label="VOLTAR" onPress={stay} />
    <FinalSegmentsCenteredModal.Button label="SAIR" onPress={leave} />
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  text: { fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});

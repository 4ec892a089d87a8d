/*
 * Asks for confirmation before a single plan is exported to Google Drive, and shows a spinner
 * while that runs. Visibility and progress both come from the parent, so pressing the export
 * button changes nothing here until `exporting` is passed as true.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Spinner } from '@/kit/feedback/Spinner';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface ExportModalProps {
  visible: boolean;
  /**
   * While true the spinner replaces both buttons, so the export can't be started a second time
   * from here. A close request from the system still reaches `onClose`.
   */
  exporting: boolean;
  /**
   * Offline only the export button is disabled; going back remains possible.
   */
  isOnline: boolean;
  onClose(): void;
  onExportPress(): void;
}

export const ExportModal = ({ visible, exporting, isOnline, onClose, onExportPress }: ExportModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onClose} visible={visible}>
    <FinalSegmentsCenteredModal.Title>Exportar Planejamento</FinalSegmentsCenteredModal.Title>
    <MaterialCommunityIcons color={colors.BLUE_TWO} name="google-drive" size={40} />
    <Text style={styles.text}>Ao exportar, você também terá um documento do seu planejamento no Google Drive</Text>
    {exporting ? (
      <Spinner style={styles.spinner} />
    ) : (
      <>
        <FinalSegmentsCenteredModal.Button
          isDisabled={!isOnline}
          isPrimary
          label="Exportar agora"
          onPress={onExportPress}
        />
        <FinalSegmentsCenteredModal.Button label="Voltar" onPress={onClose} />
      </>
    )}
  </FinalSegmentsCenteredModal>
);

/**
 * `flex: 0` keeps the spinner from stretching to fill the modal.
 */
const styles = styleSheet.create({
  text: { fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  spinner: { backgroundColor: colors.TRANSPARENT, flex: 0 },
});

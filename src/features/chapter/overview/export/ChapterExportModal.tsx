import { Image, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import wink from '@/img/icEmojiWink.png';
import { Spinner } from '@/kit/feedback/Spinner';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface ChapterExportModalProps {
  visible: boolean;
  isOnline: boolean;
  /** An export is under way. */
  executing: boolean;
  onCancel(): void;
  onConfirm(): void;
}

/** Asks before a chapter goes to the person's Drive. */
export const ChapterExportModal = ({ visible, isOnline, executing, onCancel, onConfirm }: ChapterExportModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onCancel} visible={visible}>
    <FinalSegmentsCenteredModal.Title>Exportar PDF para impressão</FinalSegmentsCenteredModal.Title>
    <Image accessibilityLabel="" source={wink} />
    <Text style={[styles.text, styles.message]} testID="export-modal-message">
      Tenha o conteúdo impresso quando você quiser!
    </Text>
    <Text style={styles.text}>Ao exportar, você terá este capítulo em PDF no seu Google Drive.</Text>
    {executing ? (
      <Spinner style={styles.spinner} />
    ) : (
      <>
        <FinalSegmentsCenteredModal.Button
          isDisabled={!isOnline}
          isPrimary
          label="Exportar agora"
          onPress={onConfirm}
        />
        <FinalSegmentsCenteredModal.Button label="Voltar" onPress={onCancel} />
      </>
    )}
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  text: { fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  message: { fontFamily: 'Lato-Bold' },
  spinner: { backgroundColor: colors.TRANSPARENT, flex: 0 },
});

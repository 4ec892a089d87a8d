import { Text } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { VModal } from '@/kit/modals/VModal';

interface UnpublishedChapterModalProps {
  onHide: () => void;
  visible?: boolean;
  confirmButtonText?: string;
}

/** Answers a press on a chapter that is planned and not out yet. */
export const UnpublishedChapterModal = ({
  onHide,
  visible = false,
  confirmButtonText = 'ENTENDI',
}: UnpublishedChapterModalProps) => (
  <VModal containerStyles={styles.middle} modalStyles={styles.box} onRequestClose={onHide} visible={visible}>
    <Text style={[styles.text, styles.title]}>Este capítulo ainda não está disponível</Text>
    <Text style={styles.emoji}>{emojis.speakNoEvil}</Text>
    <Text style={styles.text}>Prometemos que não vamos demorar para liberar esse capítulo para você.</Text>
    <DEPRECATED_ChipButton label={confirmButtonText} onPress={onHide} type="primary" />
  </VModal>
);

const styles = styleSheet.create({
  middle: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  box: { alignItems: 'center', justifyContent: 'space-evenly', minHeight: 400, padding: 24, width: 320 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  title: { fontFamily: 'Lato-Bold', fontSize: 20 },
  emoji: { fontSize: 42 },
});

import { Image, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/chapterRatingConfirmationModal.png';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface ChapterRatingConfirmationModalProps {
  visible: boolean;
  /** Leads back to the rating form. This dialog's "Enviar avaliação" calls it, too: only the form's button sends. */
  onCancel(): void;
  onExit(): void;
}

export const ChapterRatingConfirmationModal = ({ visible, onCancel, onExit }: ChapterRatingConfirmationModalProps) => (
  <FinalSegmentsCenteredModal onRequestClose={onCancel} primaryColor={colors.BUTTON_BLUE_MEDIUM} visible={visible}>
    <FinalSegmentsCenteredModal.Title>Que tal enviar a sua avaliação antes de sair?</FinalSegmentsCenteredModal.Title>
    <Image source={picture} style={styles.picture} />
    <Text style={styles.text}>
      Se você sair sem enviar, suas respostas serão perdidas e a avaliação não será enviada.
    </Text>
    <FinalSegmentsCenteredModal.Button isPrimary isUppercase={false} label="Enviar avaliação" onPress={onCancel} />
    <FinalSegmentsCenteredModal.Button isUppercase={false} label="Sair sem enviar" onPress={onExit} />
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  picture: { height: 71, width: 80 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});

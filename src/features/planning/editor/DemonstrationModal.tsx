import { Text } from 'react-native';
import { emojis } from '@/common/emojis';
import { styleSheet } from '@/common/styles/styleSheet';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface DemonstrationModalProps {
  visible: boolean;
  onConfirm(): void;
}

/** Tells whoever uses a demonstration account that nobody will work by this plan. */
export const DemonstrationModal = ({ visible, onConfirm }: DemonstrationModalProps) => (
  <FinalSegmentsCenteredModal visible={visible}>
    <FinalSegmentsCenteredModal.Title>Atenção</FinalSegmentsCenteredModal.Title>
    <Text style={styles.emoji}>{emojis.warning}</Text>
    <Text style={styles.text}>
      Esta é uma conta de demonstração. Portanto, todas as alterações que você realizar aqui não serão utilizadas no
      futuro.
    </Text>
    <FinalSegmentsCenteredModal.Button isPrimary label="ENTENDI" onPress={onConfirm} />
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  emoji: { fontSize: 40, textAlign: 'center' },
  text: { fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});

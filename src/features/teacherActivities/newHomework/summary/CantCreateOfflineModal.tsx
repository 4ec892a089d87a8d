import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NoConnectionMessage } from '@/kit/feedback/NoConnectionMessage';
import { BottomModal } from '@/kit/modals/BottomModal';

interface CantCreateOfflineModalProps {
  visible: boolean;
  closeModal(): void;
  refresh(): void;
}

export const CantCreateOfflineModal = ({ visible, closeModal, refresh }: CantCreateOfflineModalProps) => (
  <BottomModal onDismissRequest={closeModal} visible={visible}>
    <View style={styles.content}>
      <Text accessibilityRole="header" style={styles.title}>
        Não é possível criar a atividade sem conexão com a internet
      </Text>
      <NoConnectionMessage
        adviceText="Tente reestabelecer sua conexão com a internet ou salve a atividade como rascunho."
        closeModal={closeModal}
        refresh={refresh}
      />
    </View>
  </BottomModal>
);

const styles = styleSheet.create({
  content: { alignItems: 'center', gap: 16, padding: 16 },
  title: { color: colors.NEUTRAL_DARKEST, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
});

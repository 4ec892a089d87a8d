import { Modal, type ModalProps } from 'react-native';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { SafeAreaView } from '../layout/SafeAreaView';

/** The toolkit's modal, with its content kept clear of notches and system bars. */
export const SafeModal = ({ animationType, children, ...props }: ModalProps) => (
  <Modal {...props} animationType={isChromebook() ? 'fade' : animationType}>
    <SafeAreaView style={styles.filled}>{children}</SafeAreaView>
  </Modal>
);

const styles = styleSheet.create({ filled: { flex: 1 } });

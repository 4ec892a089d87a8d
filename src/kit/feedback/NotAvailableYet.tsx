import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { EscapableView } from '../headers/EscapableView';
import { Message } from './Message';

/** Stands where a screen or a tab is still being built. */
export function NotAvailableYet({ onClose }: { onClose?: () => void }) {
  const message = (
    <Message
      picture={<MaterialIcons name="construction" size={48} color={colors.BLUE} />}
      style={styles.page}
      text="Esta parte do aplicativo ainda está em construção."
      title="Ainda não disponível"
    />
  );
  if (!onClose) return message;
  return (
    <EscapableView buttonType="close" onEscape={onClose}>
      {message}
    </EscapableView>
  );
}

const styles = styleSheet.create({ page: { backgroundColor: colors.NEUTRAL_LIGHTEST } });

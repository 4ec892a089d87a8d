import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { EmptyScreenContent } from './EmptyScreenContent';

const message = 'Nenhum conteúdo disponível para você :-/';

/** For users whose school has not given them anything yet. */
export const UnavailableContent = () => (
  <EmptyScreenContent icon={<MaterialIcons name="chrome-reader-mode" />} style={styles.background}>
    {message}
  </EmptyScreenContent>
);

const styles = styleSheet.create({ background: { backgroundColor: colors.NEUTRAL_XXLIGHT } });

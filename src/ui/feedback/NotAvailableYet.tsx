import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { EscapableView } from '../headers/EscapableView';

/** Stands where a screen or a tab is still being built. */
export function NotAvailableYet({ onClose }: { onClose?: () => void }) {
  const message = (
    <View style={styles.container}>
      <MaterialIcons name="construction" size={48} color={colors.BLUE} />
      <Text style={styles.title}>Ainda não disponível</Text>
      <Text style={styles.text}>Esta parte do aplicativo ainda está em construção.</Text>
    </View>
  );
  if (!onClose) return message;
  return (
    <EscapableView buttonType="close" onEscape={onClose}>
      {message}
    </EscapableView>
  );
}

const styles = styleSheet.create({
  container: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    justifyContent: 'center',
    padding: 40,
  },
  title: {
    color: colors.NEUTRAL_DARKEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    marginVertical: 10,
    textAlign: 'center',
  },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 18, textAlign: 'center' },
});

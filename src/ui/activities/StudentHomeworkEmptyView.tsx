import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** Stands for a student's list without activities. */
export const StudentHomeworkEmptyView = ({
  title = 'Você ainda não teve atividades',
  contentText = 'Quando você receber alguma atividade, ela irá aparecer aqui. Fique de olho ;)',
}) => (
  <View style={styles.container}>
    <MaterialIcons name="event-available" size={60} color={colors.NEUTRAL_MEDIUM} />
    <Text style={styles.title}>{title}</Text>
    {!!contentText && <Text style={styles.text}>{contentText}</Text>}
  </View>
);

const styles = styleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: 24 },
  title: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 18, marginTop: 16, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginTop: 8, textAlign: 'center' },
});

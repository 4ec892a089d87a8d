import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledText } from '../StyledText';

const guardian = {
  icon: 'account-circle',
  title: 'Informações do(a) responsável',
  text: 'É necessário que o(a) responsável realize a ativação da conta de estudante menor de 12. Insira suas informações a seguir:',
} as const;
const student = {
  icon: 'school',
  title: 'Informações do(a) estudante',
  text: 'Os campos a seguir são referentes aos dados de acesso do(a) estudante em sua rotina escolar.',
} as const;

interface GuardianInfoAdviseProps {
  isGuardian?: boolean;
  customText?: string;
  isGreaterThan12?: boolean;
}

/** Says whose data a step of the sign-up asks for. */
export function GuardianInfoAdvise({ isGuardian, customText, isGreaterThan12 }: GuardianInfoAdviseProps) {
  const { icon, title, text } = isGuardian ? guardian : student;
  return (
    <View style={[styles.box, isGreaterThan12 && styles.older]}>
      <MaterialCommunityIcons color={colors.DARKISH_ORANGE} name={icon} size={32} />
      <View style={styles.texts}>
        <StyledText cut="Bold" style={styles.title}>
          {title}
        </StyledText>
        <StyledText style={styles.text}>{customText ?? text}</StyledText>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: colors.LIGHT_YELLOW,
    borderRadius: 8,
    flexDirection: 'row',
    gap: 16,
    marginBottom: 24,
    padding: 16,
  },
  older: { backgroundColor: colors.LIGHTEST_BLUE },
  texts: { flex: 1, gap: 4 },
  title: { color: colors.NEUTRAL_XXDARK, fontSize: 18 },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 14, lineHeight: 20 },
});

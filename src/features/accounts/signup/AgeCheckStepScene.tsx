import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch } from '@/store/hooks';
import { ClearPill } from '../ClearPill';
import { StyledText } from '../StyledText';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { GradientScreen } from './GradientScreen';

export function AgeCheckStepScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const { fullName } = useSignupAtOpening();

  const answer = (greaterThan12: boolean) => {
    dispatch({ type: 'UPDATE_GREATER_THAN_12', greaterThan12 });
    if (greaterThan12) {
      dispatch({ type: 'UPDATE_GUARDIAN_NAME', guardianName: '' });
      dispatch({ type: 'UPDATE_GUARDIAN_EMAIL', guardianEmail: '' });
    }
    navigator.push({ screen: 'TermsOfServiceStep' });
  };

  return (
    <GradientScreen>
      <View style={styles.middle}>
        <StyledText accessibilityRole="header" cut="Bold" style={styles.question}>
          {fullName || 'O(a) estudante'} é menor de 12 anos?
        </StyledText>
        <StyledText style={styles.text}>
          Caso {fullName || 'o(a) estudante'} seja menor de 12 anos, é necessário que o preenchimento de dados seja
          feito pelo(a) responsável legal.
        </StyledText>
        <ClearPill label="Tem 12 anos ou mais" onPress={() => answer(true)} width={505} />
        <ClearPill label="Tem menos de 12 anos" onPress={() => answer(false)} width={505} />
      </View>
      <ClearPill label="Voltar" onPress={() => navigator.pop()} type="TEXT_ONLY" />
    </GradientScreen>
  );
}

const styles = styleSheet.create({
  middle: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', maxWidth: 505, width: '90%' },
  question: { color: colors.NEUTRAL_LIGHTEST, fontSize: 24, textAlign: 'center' },
  text: { color: colors.NEUTRAL_LIGHTEST, fontSize: 16, lineHeight: 22, textAlign: 'center' },
});

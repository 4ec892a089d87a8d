import { View } from 'react-native';
import { colors } from '@/common/colors';
import { styleSheet } from '@/common/styleSheet';
import { useAppDispatch } from '@/store/hooks';
import { ChipButton } from '@/ui/buttons/ChipButton';
import type { ScreenNavigator } from '@/ui/navigation';
import { StyledText } from '../StyledText';
import { usePush } from '../usePush';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { GradientScreen } from './GradientScreen';
import { OutlinedPill } from './OutlinedPill';

export function AgeCheckStepScene({ navigator }: { navigator: ScreenNavigator }) {
  const push = usePush(navigator);
  const dispatch = useAppDispatch();
  const { fullName } = useSignupAtOpening();

  const answer = (greaterThan12: boolean) => {
    dispatch({ type: 'UPDATE_GREATER_THAN_12', greaterThan12 });
    push({ screen: 'TermsOfServiceStep' });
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
        <OutlinedPill label="Tem 12 anos ou mais" onPress={() => answer(true)} />
        <OutlinedPill label="Tem menos de 12 anos" onPress={() => answer(false)} />
      </View>
      <ChipButton
        allowFontScaling={false}
        color={colors.NEUTRAL_LIGHTEST}
        label="Voltar"
        maskColor={colors.TRANSPARENT}
        onPress={() => navigator.pop()}
        size="LARGE"
        type="TEXT_ONLY"
      />
    </GradientScreen>
  );
}

const styles = styleSheet.create({
  middle: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', maxWidth: 505, width: '90%' },
  question: { color: colors.NEUTRAL_LIGHTEST, fontSize: 24, textAlign: 'center' },
  text: { color: colors.NEUTRAL_LIGHTEST, fontSize: 16, lineHeight: 22, textAlign: 'center' },
});

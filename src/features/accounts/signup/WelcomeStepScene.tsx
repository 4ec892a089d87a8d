import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ScreenNavigator } from '@/kit/navigation';
import { getProductName } from '@/model/productAccess';
import { getYearName } from '@/model/tags/tagUtils';
import { ClearPill } from '../ClearPill';
import { StyledText } from '../StyledText';
import { useSignupAtOpening } from '../useSignupAtOpening';
import { GradientScreen } from './GradientScreen';

export function WelcomeStepScene({ navigator }: { navigator: ScreenNavigator }) {
  const { accessibleProductIds, fullName, schoolYearId, year } = useSignupAtOpening();
  const yearName = getYearName(schoolYearId ?? '');
  const [opacity] = useState(() => new Animated.Value(0));
  // The question takes no taps until it is seen: a double tap on the previous screen's button would answer it.
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    const fade = Animated.timing(opacity, { toValue: 1, delay: 1000, duration: 800, useNativeDriver: true });
    fade.start(() => setSeen(true));
  }, [opacity]);

  const submit = (returning: boolean) => {
    const event = returning ? 'Signup - Old user selected' : 'Signup - New user selected';
    track(event);
    navigator.push({ screen: returning ? 'AuthenticationReturningEmailStep' : 'FirstAuthenticationAgeCheckStep' });
  };

  return (
    <GradientScreen>
      <StyledText accessibilityRole="header" cut="Bold" style={styles.title}>
        Boas-vindas ao {getProductName(accessibleProductIds)}!
      </StyledText>
      <Animated.View pointerEvents={isSeen ? 'auto' : 'none'} style={[styles.block, { opacity }]}>
        <StyledText style={styles.question}>
          {fullName && yearName && year ? (
            <>
              <StyledText cut="Bold">{fullName}</StyledText> que irá utilizar o material da
              <StyledText cut="Bold"> {yearName}</StyledText> em <StyledText cut="Bold">{year}</StyledText>,
            </>
          ) : (
            'O(a) estudante '
          )}{' '}
          já possui conta na Vantel?
        </StyledText>
        <View style={styles.box}>
          <StyledText style={styles.information}>
            Caso já tenha se cadastrado anteriormente, informe o mesmo email ou nome de usuário. Isso manterá o acesso
            aos materiais e histórico de outros anos
          </StyledText>
        </View>
        <ClearPill label="Já tenho conta" onPress={() => submit(true)} />
        <ClearPill label="Criar conta" onPress={() => submit(false)} />
      </Animated.View>
    </GradientScreen>
  );
}

const styles = styleSheet.create({
  title: { color: colors.NEUTRAL_LIGHTEST, fontSize: 24, textAlign: 'center' },
  block: { alignItems: 'center', gap: 24, maxWidth: 505 },
  question: { color: colors.NEUTRAL_LIGHTEST, fontSize: 18, lineHeight: 26, textAlign: 'center' },
  box: {
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
    borderColor: colors.HALF_FADED_WHITE,
    borderRadius: 8,
    borderWidth: 1,
    padding: 16,
  },
  information: { color: colors.NEUTRAL_LIGHTEST, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});

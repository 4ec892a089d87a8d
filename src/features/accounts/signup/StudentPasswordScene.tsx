import { useState } from 'react';
import { getPasswordValidity } from '@/common/accountRules';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { PasswordInput } from '../PasswordInput';
import { StyledText } from '../StyledText';
import { AuthenticationStepContainer } from './AuthenticationStepContainer';
import { GuardianInfoAdvise } from './GuardianInfoAdvise';
import { StepField, stepInput } from './StepField';
import { stepButtons } from './stepButtons';
import { useAuthenticationFlow } from './useAuthenticationFlow';

export function StudentPasswordScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const { nextScreen, isGreaterThan12, productName } = useAuthenticationFlow('AuthenticationStudentPasswordStep');
  const password = useAppSelector((state) => state.signup.password);
  const [confirmation, setConfirmation] = useState('');
  const errorMessage =
    getPasswordValidity(password).errorMessage ??
    (confirmation === password ? undefined : 'Sua senha e a confirmação de senha diferem.');

  return (
    <AuthenticationStepContainer
      buttonsData={stepButtons(navigator, nextScreen, !errorMessage)}
      title={`Qual será a senha do(a) estudante para acessar o ${productName}?`}
    >
      {!isGreaterThan12 && <GuardianInfoAdvise />}
      <StyledText style={styles.tip}>Dica: crie uma senha fácil para o(a) estudante memorizar.</StyledText>
      <StepField errorMessage={password && errorMessage} help="A senha precisa ter 8 dígitos">
        <PasswordInput
          {...stepInput}
          onChange={(text) => dispatch({ type: 'UPDATE_PASSWORD', password: text })}
          placeholder="crie uma senha"
          showLabel={false}
          value={password}
        />
      </StepField>
      <StepField errorMessage={confirmation && errorMessage} help="Confirme sua senha">
        <PasswordInput
          {...stepInput}
          onChange={setConfirmation}
          placeholder="confirme a senha"
          showLabel={false}
          value={confirmation}
        />
      </StepField>
    </AuthenticationStepContainer>
  );
}

const styles = styleSheet.create({ tip: { color: colors.NEUTRAL_XXDARK, fontSize: 14, marginBottom: 16 } });

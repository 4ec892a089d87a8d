import { fireEvent, screen } from '@testing-library/react-native';
import { fetchInviteInfo } from '@/actions/invitations';
import { ResetPasswordScene } from './login/ResetPasswordScene';
import { EmailAndUsernameScene } from './signup/emailAndUsername/EmailAndUsernameScene';
import { InviteTokenValidationScene } from './signup/InviteTokenValidationScene';
import { openAccounts } from './testing/openAccounts';

const email = 'vera@casa.example';

test.each([
  [
    'a mistyped code',
    InviteTokenValidationScene,
    { 'Código de ativação': 'NADA' },
    'Ativar',
    'Código incorreto. Digite novamente',
    [],
  ],
  [
    'a forgotten password of nobody',
    ResetPasswordScene,
    { 'Nome de usuário ou email': email },
    'Solicitar nova senha',
    'O nome de usuário ou email informado não está cadastrado.',
    [],
  ],
  [
    'the e-mail of a new student',
    EmailAndUsernameScene,
    { 'e-mail do(a) estudante': email, 'confirme o e-mail do(a) estudante': email },
    'Continuar',
    'Continuar',
    ['push AuthenticationStudentPasswordStep'],
  ],
])(
  '%s: the school does not know it, and a page that comes with its answer says no more',
  async (_, Scene, fields, button, text, expected) => {
    const { dispatch, moves, open, school, settle } = await openAccounts();
    await dispatch(fetchInviteInfo('NOVO8'));
    dispatch({ type: 'UPDATE_GREATER_THAN_12', greaterThan12: true });
    school.control.answerPlainly();
    open(Scene);
    for (const [name, value] of Object.entries(fields)) fireEvent.changeText(screen.getByLabelText(name), value);
    fireEvent.press(screen.getByText(button));
    await settle();
    expect(screen.getByText(text)).toBeTruthy();
    expect(moves).toEqual(expected);
  },
);

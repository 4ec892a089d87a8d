import { act, screen } from '@testing-library/react-native';
import { logout } from '@/actions/login';
import { device } from '@/platform/pretend/pretend';
import { openSignedIn } from '../testing/openSignedIn';
import { SigningOut } from './SigningOut';

test('a spinner lies over the app while somebody signs out, until they have, or read that they could not', async () => {
  const { dispatch, holdBack, release, settle, show, state } = await openSignedIn('lia');
  show(<SigningOut />);
  const isShown = () => screen.queryByLabelText('Carregando') !== null;
  expect(isShown()).toBe(false);

  const { membershipId: memberId } = state().user;
  const place = { activityId: 'chapter', exerciseId: 'e1', questionId: 'a-b-c-d-1', memberId };
  const nothing = { choiceId: null, photoURIs: [], attachments: [] };
  for (const outcome of ['refused', 'left']) {
    device.cut((step) => (outcome === 'refused' && step.startsWith('remove') ? 'refuse' : undefined));
    act(() => void dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...place, ...nothing, textAnswer: outcome } }));
    holdBack('/chapter-answers/');
    let left: Promise<string> | undefined;
    act(() => {
      left = dispatch(logout()).then(
        () => 'left',
        () => 'refused',
      );
    });
    await settle();
    expect(isShown()).toBe(true);
    release();
    await settle();
    expect([await left, isShown()]).toEqual([outcome, false]);
    const message = outcome === 'refused' ? 'Aconteceu algo inesperado. Tente novamente!' : undefined;
    expect(state().notification?.message).toBe(message);
  }
});

import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { triggerNotification } from '@/store/notifications/notification';
import { Screen } from '../Screen';
import { openDevice } from '../testing/openDevice';
import { GlobalNotificationContainer } from './GlobalNotificationContainer';

test('who saves after the end of their session reads of that alone, and after the next sign-in of whatever fails', async () => {
  const line = openLine();
  const { id: syllabusId } = find(line.school.state.syllabi, { display_name: 'Matemática 6º ano' });
  const nara = await openDevice(line, 'nara', { screen: 'Home' }, (route, navigator) => (
    <>
      <Screen navigator={navigator} route={route} />
      {route.screen === 'Home' && <GlobalNotificationContainer />}
    </>
  ));
  await nara.followLink({ screen: 'PlanningOverview', props: { syllabusId } });
  await nara.press('5 AULAS');
  await nara.press('9 aulas');
  line.fault({ kind: 'refusal', status: 401, body: { error: 'invalid_credentials' } }, `/syllabi/${syllabusId}`);
  await nara.press('SALVAR');
  await nara.wait();
  expect([nara.sees('Sua sessão expirou!'), nara.sees(/não está mais disponível/)]).toEqual([true, false]);

  // The app hides notices as long as it has the token of an ended session. The next session may have the same token,
  // but its notices must be shown.
  const { dispatch } = nara.store();
  act(() => {
    dispatch({ type: 'LOGOUT_SUCCESS' });
    dispatch({ type: 'LOGIN_SUCCESS', data: nara.user });
    dispatch(triggerNotification('Falha ao salvar. Tente novamente', 'error'));
  });
  expect(nara.sees('Falha ao salvar. Tente novamente')).toBe(true);
});

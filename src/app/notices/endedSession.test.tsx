import '@/actions/testing/pretendAll';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { Screen } from '../Screen';
import { openDevice } from '../testing/openDevice';
import { GlobalNotificationContainer } from './GlobalNotificationContainer';

test('who saves after the end of their session reads of that alone', async () => {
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
});

import '@/actions/testing/pretendAll';
import { Text } from 'react-native';
import { openLine } from '@/actions/testing/openLine';
import { Screen } from '@/app/Screen';
import { openDevice } from '@/app/testing/openDevice';
import type { Route } from '@/kit/navigation';
import { findLia } from './teacher/testing/listScreens';

test('a period chosen on one screen of a student holds on the others, and one that was not applied on none', async () => {
  const line = openLine();
  const { syllabus, membership } = findLia(line);
  const ofTeacher: Route = {
    screen: 'TeacherSyllabusStudentOverview',
    props: { membershipId: membership.id, syllabusId: syllabus.id },
  };
  const ofCoordinator: Route = {
    screen: 'CoordinatorStudentSyllabusIndex',
    props: { membershipId: membership.id },
  };
  const rosa = await openDevice(line, 'rosa', ofTeacher, (route, navigator) => (
    <>
      <Screen navigator={navigator} route={route} />
      {route.screen === ofTeacher.screen && <Text onPress={() => navigator.push(ofCoordinator)}>Frentes</Text>}
    </>
  ));
  const steps: [press: string, period: string][] = [
    ['FILTRAR POR', '60 dias'],
    ['Ano inteiro', '60 dias'],
    ['Fechar', '60 dias'],
    ['FILTRAR POR', '60 dias'],
    ['Ano inteiro', '60 dias'],
    ['APLICAR', 'Ano'],
    ['Frentes', 'Ano'],
    [syllabus.display_name, 'Ano'],
    ['LIMPAR', '60 dias'],
    ['Voltar à tela anterior', '60 dias'],
    ['Voltar à tela anterior', '60 dias'],
  ];
  for (const [place, [press, period]] of steps.entries()) {
    await rosa.press(press);
    expect([place, press, rosa.look().match(/60 dias|Ano(?= \|)/)?.[0]]).toEqual([place, press, period]);
  }
  expect(rosa.sees('Frentes')).toBe(true);
});

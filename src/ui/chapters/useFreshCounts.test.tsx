import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { Image } from 'react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { device } from '@/platform/pretend/pretend';

const title = 'Misturas por toda parte';

test.each([
  ['the chapters of a class', ['Conteúdo'], / 1 Atividade /, true],
  ['a chapter', ['Conteúdo', title], / ATIVIDADES \(1\) /, true],
  ['a chapter that was first seen offline', ['Conteúdo', title], / ATIVIDADES \(1\) /, false],
])('%s, left open over night, counts the homework that has begun since', async (_, presses, count, isOnline) => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { state } = line.school;
  const given = find(state.activities, { title: 'Como separar?' });
  state.activities = [];
  const props = { initialSyllabusId: given.syllabus_id ?? '' };
  const lia = await openDevice(line, 'lia', { screen: 'StudentGroupOverview', props });
  for (const text of presses) await lia.press(text);
  expect(lia.look()).not.toMatch(count);

  lia.setOnline(isOnline);
  act(() => device.state('background'));
  // The second one is planned for the day after tomorrow: nobody sees it yet.
  state.activities = [given, { ...given, id: 'planned', start_date: '2026-05-14T07:00:00' }];
  line.sleep(10 * 3_600_000);
  act(() => device.state('active'));
  await lia.wait();
  lia.setOnline(true);
  await lia.wait();
  expect(lia.look()).toMatch(count);
});

test('a phone that locks again and again over a chapter asks for its homework once a minute', async () => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { syllabus_id } = find(line.school.state.activities, { title: 'Como separar?' });
  const props = { initialSyllabusId: syllabus_id ?? '' };
  const lia = await openDevice(line, 'lia', { screen: 'StudentGroupOverview', props });
  for (const text of ['Conteúdo', title]) await lia.press(text);
  for (let times = 0; times < 5; times += 1) {
    act(() => device.state('background'));
    line.sleep(8000);
    act(() => device.state('active'));
    await lia.wait();
  }
  expect(line.takeReceived().filter(({ path }) => path.startsWith('/activities/for-me'))).toHaveLength(1);
});

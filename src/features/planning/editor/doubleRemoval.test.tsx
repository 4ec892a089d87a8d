import '@/actions/testing/pretendAll';
import { fireEvent } from '@testing-library/react-native';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';

test('the second of two quick taps leaves the chapter that has moved up under the finger', async () => {
  const line = openLine();
  const plan = requireRecord(
    line.school.state.syllabi.find((one) => one.display_name === 'Ciências 6º ano'),
    'There is no such plan',
  );
  const device = await openDevice(line, 'caio', { screen: 'PlanningOverview', props: { syllabusId: plan.id } });
  const removeFirst = async (ms: number) => {
    fireEvent.press(requireRecord(device.view().getAllByText('REMOVER')[0], 'Nothing to remove'));
    await device.wait(ms);
  };
  const sees = () => ['O caminho da água', 'Misturas por toda parte', 'Água debaixo da terra'].map(device.sees);

  await removeFirst(150);
  await removeFirst(150);
  expect(sees()).toEqual([false, true, true]);
  await device.wait(1000);
  await removeFirst(500);
  expect(sees()).toEqual([false, false, true]);
});

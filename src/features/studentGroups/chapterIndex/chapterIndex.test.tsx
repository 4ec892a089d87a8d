/*
 * Tells which trimester is open by whether a chapter title is on screen, before and after somebody
 * touches the list. Progress is edited directly in the pretend school, and time is moved on before
 * the screen is looked at again.
 */
import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { device } from '@/platform/pretend/pretend';

test('a class opens at what comes next once a trimester has ended, but a trimester that somebody reads stays', async () => {
  const line = openLine();
  const progress = find(line.school.state.chapterProgress, { check_out_date: null });
  const { syllabus_id: initialSyllabusId, student_group_id: initialStudentGroupId } = progress;
  const props = { initialSyllabusId, initialStudentGroupId, initialTabKey: 'content' };
  const lia = await openDevice(line, 'lia', { screen: 'StudentGroupOverview', props });
  const next = 'A Terra por dentro';
  expect(lia.sees(next)).toBe(false);
  await lia.press('Voltar à tela anterior');

  // With the open chapter checked out, the untouched list may change its open section.
  progress.check_out_date = line.now().toISOString();
  await lia.wait(90_000);
  await lia.press('Início');
  expect(lia.sees(next)).toBe(true);

  // This touch keeps the open section, although progress then returns to its starting point.
  fireEvent(lia.view().getByText(next), 'touchStart');
  progress.check_out_date = null;
  act(() => device.state('background'));
  line.sleep(90_000);
  act(() => device.state('active'));
  await lia.wait();
  expect(lia.sees(next)).toBe(true);
});

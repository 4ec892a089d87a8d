/*
 * Checks that the continuing education screen still shows its content after the app was killed and
 * restarted. The line is cut before the kill, so the restart has to make do with what the device
 * kept.
 */
import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';

test('a teacher still finds the book for teachers when the app has died and there is no line', async () => {
  const teacher = await openDevice(openLine(), 'caio', { screen: 'ContinuingEducation' });
  expect(teacher.look()).toContain('Perguntas que abrem');
  teacher.setOnline(false);
  teacher.kill();
  await teacher.restart();
  expect(teacher.look()).toContain('Perguntas que abrem');
  expect(await teacher.leave()).toBe(true);
});

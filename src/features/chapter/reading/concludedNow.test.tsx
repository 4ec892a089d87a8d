import '@/actions/testing/pretendAll';
import { Image } from 'react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';

test('students see the solutions minutes after their teacher has concluded the chapter', async () => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { state } = line.school;
  const progress = find(state.chapterProgress, { check_out_date: null });
  const props = { chapterId: progress.chapter_id, syllabusId: progress.syllabus_id };
  const lia = await openDevice(line, 'lia', { screen: 'ChapterOverview', props });
  await lia.press('Água turva, e agora?');
  expect(lia.look()).toMatch(/Você poderá ver a resolução depois/);

  progress.check_out_date = line.now().toISOString();
  await lia.wait(5 * 60_000);
  await lia.press('Voltar à tela anterior');
  await lia.press('Água turva, e agora?');
  expect(lia.look()).not.toMatch(/Você poderá ver a resolução depois/);
  expect(lia.look()).toMatch(/VER RESOLUÇÃO/);
});

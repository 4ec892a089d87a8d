import '@/actions/testing/pretendAll';
import { uniqBy } from 'es-toolkit';
import { Image } from 'react-native';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { isChapterOnDevice, listChaptersOnDevice, measureChapter } from '@/offline/chapterFiles';
import * as files from '@/platform/files/files';

const MB = 1024 ** 2;

test('on a nearly full phone a chapter can stay once another one was removed, and a removal can be taken back', async () => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { chapterProgress } = line.school.state;
  const [older, newer] = uniqBy(chapterProgress, ({ chapter_id }) => chapter_id)
    .filter(({ syllabus_id }, _, [first]) => syllabus_id === first?.syllabus_id)
    .map(({ chapter_id, syllabus_id }) => ({
      screen: 'ChapterOverview' as const,
      props: { chapterId: chapter_id, syllabusId: syllabus_id },
    }));
  if (!older || !newer) throw new Error('The class has begun too few chapters');
  const lia = await openDevice(line, 'lia', older);
  await lia.press('Baixar');
  await lia.followLink(newer);

  const onDevice = await listChaptersOnDevice();
  const [kept, opened] = [older, newer].map(({ props }) => onDevice.find(({ id }) => id === props.chapterId));
  if (!kept || !opened) throw new Error('The chapters are missing');
  const room = 100 + (await measureChapter(kept));
  jest.spyOn(files, 'freeBytes').mockImplementation(async () => {
    const taken = await Promise.all([kept, opened].map(measureChapter));
    return (room - taken.reduce((sum, size) => sum + size)) * MB;
  });
  await lia.press('Baixar');
  expect(lia.sees('Remover')).toBe(false);

  await lia.followLink(older);
  for (const button of ['Remover', 'Baixar', 'Remover']) await lia.press(button);
  await lia.followLink(newer);
  await lia.press('Baixar');
  expect(lia.sees('Remover')).toBe(true);
  expect([await isChapterOnDevice(kept), await isChapterOnDevice(opened)]).toEqual([false, true]);
});

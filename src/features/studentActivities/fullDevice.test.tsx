import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { requireRecord } from '@/common/invariant';
import { isChapterOnDevice } from '@/offline/chapterFiles';
import { loadChapterForCollection } from '@/offline/loadChapterForCollection';
import { device } from '@/platform/pretend/pretend';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

test('an open homework keeps its pictures when other chapters need room', async () => {
  const line = openLine();
  const homework = giveActivity(line, 'homework');
  const student = await openStudentDevice(line, homework.id);
  await student.begin();
  const { dispatch, getState } = student.store();
  const { id: collectionId, chapterDescriptions } = requireRecord(
    Object.values(getState().collections.objects).find((one) =>
      one.chapterDescriptions.some(({ id }) => homework.chapter_ids.includes(id)),
    ),
    'The book of the homework is missing',
  );
  const [first = '', ...later] = chapterDescriptions.flatMap(({ id }) =>
    homework.chapter_ids.includes(id) ? [] : [id],
  );
  const isKept = (id: string) => isChapterOnDevice({ id, collectionId });
  expect(await Promise.all(homework.chapter_ids.map(isKept))).toContain(true);

  device.freeBytes(20 * 1024 ** 2);
  for (const id of [first, ...later.slice(0, 2)]) {
    void dispatch(loadChapterForCollection(id, collectionId));
    while (!getState().chaptersByCollection[collectionId]?.[id]?.ready) await student.wait();
  }
  while (await isKept(first)) await student.wait();
  device.freeBytes(null);
  expect(await Promise.all(homework.chapter_ids.map(isKept))).not.toContain(false);
});

import { makeActivity } from '@/model/activities/fixtures';
import { prematurelyEndActivity } from './activities/activityChanges';
import { chapterCheckIn } from './chapterProgress';
import { createChapterRating } from './chapterRatings';
import { saveExtraContent } from './materials';
import { makeExtraContent } from './testing/makeExtraContent';
import { openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

test('without an interval nothing is sent, and no screen waits for an outcome', async () => {
  const { dispatch, getState, school } = await openAs('caio', { hasInterval: false });
  const writes = [
    prematurelyEndActivity(makeActivity()),
    chapterCheckIn('c', 's', []),
    saveExtraContent(makeExtraContent()),
    createChapterRating({ chapterId: 'c', collectionId: 'k', syllabusId: 's' }),
  ];
  for (const write of writes) await expect(dispatch<Promise<unknown>>(write)).rejects.toThrow(/syllabus ?interval/i);
  expect(getState()).toMatchObject({
    homeworksEndStatus: { activity: 'error' },
    chapterProgressRequestInProgress: false,
  });
  expect(school.control.received()).toEqual([]);
});

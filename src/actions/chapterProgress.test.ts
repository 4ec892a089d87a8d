import { platformUrl } from '@/common/addresses';
import { requireRecord } from '@/common/invariant';
import { chapterProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { emptySummary } from '@/model/syllabi/emptySummary';
import { makeInterval } from '@/model/syllabi/fixtures';
import { fetchOf } from '@/store/fixtures';
import {
  chapterCheckIn,
  chapterCheckOut,
  DEPRECATED_chapterCheckIn,
  DEPRECATED_deleteChapterProgress,
  deleteChapterProgress,
} from './chapterProgress';
import { createChapterRating, fetchChapterRatings } from './chapterRatings';
import { upsertRating } from './ratings';
import { type App, find, openAs } from './testing/openAs';
import { saveSteps } from './writes/saveSteps';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const readPlaces = ({ school }: App) => {
  school.state.chapterProgress = [];
  const { periods, ...syllabus } = find(school.state.syllabi, { display_name: 'Ciências 6º ano' });
  const groupIds = ['6º A', '6º B'].map((name) => find(school.state.studentGroups, { name }).id);
  const chapterId = periods.at(-1)?.chapter_plans.at(-1)?.chapter_id ?? '';
  return { syllabus, groupIds, chapterId };
};

describe('the progress of a chapter', () => {
  test('is set for several classes at once, and reset', async () => {
    const app = await openAs('caio');
    const { chapterId, groupIds, syllabus } = readPlaces(app);
    const atSchool = () =>
      app.school.state.chapterProgress
        .filter(({ chapter_id }) => chapter_id === chapterId)
        .map(({ check_in_date, check_out_date }) => [Boolean(check_in_date), Boolean(check_out_date)]);
    const place = [chapterId, syllabus.id, groupIds] as const;
    await app.dispatch(chapterCheckIn(...place));
    expect(atSchool()).toEqual([
      [true, false],
      [true, false],
    ]);
    await app.dispatch(chapterCheckOut(...place));
    expect(atSchool()).toEqual([
      [true, true],
      [true, true],
    ]);
    await app.dispatch(deleteChapterProgress(...place, []));
    expect(atSchool()).toEqual([]);
    expect(app.getState()).toMatchObject({ chapterProgressSuccess: true, chapterProgressRequestInProgress: false });
  });

  test.each([
    ['names the class', true, { studentGroupId: 'class' }],
    ['holds its tags in another order', true, { tagIds: ['b', 'a'] }],
    ['has one tag more', false, { tagIds: ['a', 'b', 'c'] }],
    ['names another class', false, { studentGroupId: 'another' }],
  ])('an older record that %s is that of the class: %s', async (_, isOfClass, fields) => {
    const { dispatch, school } = await openAs('caio');
    const place = { chapterId: 'c', syllabusId: 's' };
    const [held] = school.state.chapterProgress;
    school.state.chapterProgress.push({ ...requireRecord(held, 'The school has no progress'), id: 'old' });
    const progress = { ...place, id: 'old', tagIds: ['a', 'b'], checkInDate: null, checkOutDate: null, ...fields };
    const summary = { ...emptySummary, ...place, chapterProgresses: [progress] };
    const fetch = fetchOf('chapterSummariesResource', { syllabusInterval: makeInterval() });
    for (const action of fetch.done({ s: { c: summary } })) dispatch(action);
    await dispatch(DEPRECATED_chapterCheckIn('c', 's', ['a', 'b'], 'class'));
    const asked = school.control.received().map(({ address }) => address.replace(platformUrl, ''));
    expect(asked).toEqual([isOfClass ? '/chapters/progress/old/check_in' : '/chapters/progress']);
  });

  test.each(['a lost reply', 'another device'])('can be changed after %s has set it back', async (who) => {
    const app = await openAs('caio');
    const { dispatch, getState, school } = app;
    const { chapterId, groupIds, syllabus } = readPlaces(app);
    const syllabusInterval = makeInterval();
    for (const action of fetchOf('chapterSummariesResource', { syllabusInterval }).done({})) dispatch(action);
    const { NOT_STARTED: seen, CHECK_IN: status } = chapterProgressStatus;
    const step = { chapterId, studentGroupId: groupIds[0] ?? '', tagIds: [], status, seen };
    const start = () => dispatch(saveSteps('chapterProgress', syllabus.id, [step]));
    const getHeld = () =>
      getState().chapterSummariesResource[syllabusInterval.displayName]?.data?.[syllabus.id]?.[chapterId]
        ?.chapterProgresses ?? [];
    await start();
    const [progress] = getHeld();
    if (who === 'another device') {
      school.state.chapterProgress = [];
    } else {
      const setBack = () =>
        dispatch(DEPRECATED_deleteChapterProgress(requireRecord(progress, 'The chapter has not started')));
      school.control.fault({ kind: 'lose reply', path: '/progress/', times: 1 });
      await setBack();
      expect(getHeld()).toHaveLength(1);
      await setBack();
      expect(getHeld()).toEqual([]);
    }
    await start();
    expect(school.state.chapterProgress).toHaveLength(1);
    expect(getHeld()).toHaveLength(1);
  });
});

test('a video is rated with a thumb, a chapter with a score or with what was liked', async () => {
  const app = await openAs('caio');
  const { dispatch, school } = app;
  const { chapterId, syllabus } = readPlaces(app);
  const video = { type: 'videoRating', syllabusId: syllabus.id, chapterId, videoId: 'v', rating: true } as const;
  school.control.fault({ kind: 'fail', status: 500, path: '/binary-ratings', times: 1 });
  await dispatch(upsertRating(video));
  await dispatch(upsertRating(video));
  expect(school.state.binaryRatings.at(-1)).toMatchObject({
    type: 'video_rating',
    key: `${syllabus.id}/${chapterId}/v`,
    rating: true,
  });

  const place = { chapterId, collectionId: syllabus.collection_id, syllabusId: syllabus.id };
  await dispatch(createChapterRating({ ...place, comment: 'Bom', rating: 4 }));
  await dispatch(createChapterRating({ ...place, comment: 'Ótimo', likes: ['Textos'], dislikes: [] }));
  const ratings = await dispatch(fetchChapterRatings());
  expect(ratings.filter((rating) => rating.chapterId === chapterId)).toEqual([
    { ...place, comment: 'Ótimo', rating: null },
  ]);
});

test('of two ratings of a video the later stands, however slow the first one is', async () => {
  const { dispatch, school } = await openAs('lia');
  const video = { type: 'videoRating', syllabusId: 's', chapterId: 'c', videoId: 'v' } as const;
  school.control.fault({ kind: 'slow', ms: 100, path: '/binary-ratings', times: 1 });
  await Promise.all([true, false].map((rating) => dispatch(upsertRating({ ...video, rating }))));
  expect(school.state.binaryRatings.at(-1)).toMatchObject({ key: 's/c/v', rating: false });
});

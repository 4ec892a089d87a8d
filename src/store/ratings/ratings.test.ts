import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

const video = { type: 'videoRating', syllabusId: 's1', chapterId: 'c1', videoId: 'v1' } as const;
const rate = (rating: boolean): AppAction => ({
  type: 'VIDEO_RATING_UPSERT_REQUESTED',
  newRatingObject: { ...video, rating },
});

test('a rating shows at once, one for each video, where the ratings are known', () => {
  const { request, done } = fetchOf('ratingsResource', {});
  const error: AppAction = {
    type: 'VIDEO_RATING_UPSERT_ERROR',
    newRatingObject: { ...video, rating: false },
    error: null,
  };
  const { data } = play([...done({}), request, rate(true), rate(false), error]).ratingsResource;
  expect(data).toEqual({ videoRating: { 's1/c1/v1': { ...video, rating: false, key: 's1/c1/v1' } } });
  const pending = play([request]);
  expect(play([rate(true)], pending).ratingsResource).toEqual({ status: 'initial' });
});

test('whoever changes their mind sees their last press, though the reply to the first comes after it', () => {
  const { request, done } = fetchOf('ratingsResource', {});
  const saved = (rating: boolean): AppAction => ({
    type: 'VIDEO_RATING_UPSERT_SUCCESS',
    newRatingObject: { ...video, rating, key: 's1/c1/v1' },
  });
  const pressed = [...done({}), request, rate(true), rate(false)];
  const shownAfter = (...replies: AppAction[]) =>
    play([...pressed, ...replies]).ratingsResource.data?.videoRating?.['s1/c1/v1']?.rating;
  expect([shownAfter(saved(true)), shownAfter(saved(false), saved(true))]).toEqual([false, false]);
});

test('a reply about one collection leaves the chapter ratings of the others', () => {
  const rated = (collectionId: string, chapterId: string) => ({ collectionId, chapterId, rating: 5 });
  const { chapterRatings } = play([
    { type: 'CHAPTER_RATINGS_FETCH_SUCCESS', chapterRatings: [rated('k1', 'a'), rated('k2', 'b')] },
    { type: 'CHAPTER_RATINGS_FETCH_SUCCESS', chapterRatings: [rated('k1', 'c'), rated('k1', 'c')] },
  ]);
  expect(chapterRatings).toEqual({ k1: { c: [rated('k1', 'c'), rated('k1', 'c')] }, k2: { b: [rated('k2', 'b')] } });
});

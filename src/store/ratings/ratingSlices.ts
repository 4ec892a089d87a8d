import { groupBy, mapValues } from 'es-toolkit';
import { basicResourceReducer } from '@/data/resources/state/resourceReducer';
import { type ResourceState, writeData } from '@/data/resources/state/resourceState';
import { ratingService } from '@/model/ratings/ratingService';
import type { Rating } from '@/model/records/materials';
import type { ChapterRatingData } from '@/model/records/studentGroup';
import type { AppAction } from '../actionTable';

/** Keyed by collection and chapter. */
type ChapterRatings = Record<string, Record<string, ChapterRatingData[]>>;

export function chapterRatings(state: ChapterRatings = {}, action: AppAction): ChapterRatings {
  if (action.type === 'CHAPTER_RATINGS_FETCH_SUCCESS') {
    const byCollection = groupBy(action.chapterRatings, ({ collectionId }) => collectionId);
    return { ...state, ...mapValues(byCollection, (ratings) => groupBy(ratings, ({ chapterId }) => chapterId)) };
  }
  if (action.type === 'CREATE_CHAPTER_RATING_SUCCESS') {
    const { collectionId, chapterId } = action.chapterRating;
    return { ...state, [collectionId]: { ...state[collectionId], [chapterId]: [action.chapterRating] } };
  }
  return state;
}

/** Keyed by the type of the rating, then by its `key`. */
type Ratings = Record<string, Record<string, Rating>>;

const fetched = basicResourceReducer('ratingsResource');

/** What the user thinks of videos and solutions. It shows at once, and stays when the service did not get it. */
export function ratingsResource(state: ResourceState<Ratings> | undefined, action: AppAction): ResourceState<Ratings> {
  switch (action.type) {
    case 'VIDEO_RATING_UPSERT_REQUESTED':
    case 'VIDEO_RATING_UPSERT_SUCCESS':
    case 'SOLUTION_RATING_UPSERT_REQUESTED':
    case 'SOLUTION_RATING_UPSERT_SUCCESS': {
      const resource = fetched(state, action);
      const rating = action.newRatingObject;
      const key = ratingService.buildKey(rating);
      return writeData(resource, (ratings) => {
        const shown = ratings[rating.type]?.[key];
        // A late reply to an earlier press must not undo the latest one.
        if (action.type.endsWith('_SUCCESS') && shown && shown.rating !== rating.rating) return ratings;
        return { ...ratings, [rating.type]: { ...ratings[rating.type], [key]: { ...rating, key } } };
      });
    }
    default:
      return fetched(state, action);
  }
}

export const ratingSlices = { chapterRatings, ratingsResource };

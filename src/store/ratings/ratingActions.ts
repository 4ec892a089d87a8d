import type { Rating, RatingParts } from '@/model/records/materials';
import type { ChapterRatingData } from '@/model/records/studentGroup';
import type { Failed, InInterval } from '../payloads';

/** A rating as the user gives it, before the service has it. */
export type NewRating = RatingParts & { rating: boolean };

export interface RatingActions {
  CHAPTER_RATINGS_FETCH_SUCCESS: { chapterRatings: ChapterRatingData[] };
  CHAPTER_RATING_FETCH_FAILED: Failed;
  CREATE_CHAPTER_RATING_SUCCESS: InInterval & { chapterRating: ChapterRatingData };
  CREATE_CHAPTER_RATING_FAILED: Failed;

  VIDEO_RATING_UPSERT_REQUESTED: { newRatingObject: NewRating };
  VIDEO_RATING_UPSERT_SUCCESS: { newRatingObject: Rating };
  VIDEO_RATING_UPSERT_ERROR: { newRatingObject: NewRating } & Failed;
  SOLUTION_RATING_UPSERT_REQUESTED: { newRatingObject: NewRating };
  SOLUTION_RATING_UPSERT_SUCCESS: { newRatingObject: Rating };
  SOLUTION_RATING_UPSERT_ERROR: { newRatingObject: NewRating } & Failed;
}

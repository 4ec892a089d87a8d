import { platformUrl } from '@/common/addresses';
import { toSnakeCase } from '@/common/stringUtils';
import { createRequestQueue } from '@/data/network/requestQueue';
import { ratingsAdapter } from '@/model/adapters/ratingsAdapter';
import { ratingService } from '@/model/ratings/ratingService';
import type { RatingType } from '@/model/records/materials';
import type { Deferred } from '@/store/deferredActions';
import type { NewRating } from '@/store/ratings/ratingActions';
import { ask } from './ask';

/** One rating is sent after the other: a slow request must not replace what somebody has chosen after it. */
const inOrder = createRequestQueue();

const subjectOf = (type: RatingType) => (type === 'videoRating' ? 'VIDEO' : 'SOLUTION');

/** Sends thumbs up or down for a solution or a video. Never rejects. */
export const upsertRating =
  (newRatingObject: NewRating): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { user } = getState();
    const { rating, type } = newRatingObject;
    dispatch({ type: `${subjectOf(type)}_RATING_UPSERT_REQUESTED`, newRatingObject });
    try {
      const body = { rating, type: toSnakeCase(type), key: ratingService.buildKey(newRatingObject) };
      const request = { method: 'PUT', body };
      const reply = await inOrder(() => ask(user, `${platformUrl}/binary-ratings`, request));
      const saved = ratingsAdapter.singleFromRemote(reply);
      dispatch({ type: `${subjectOf(saved.type)}_RATING_UPSERT_SUCCESS`, newRatingObject: saved });
    } catch (error) {
      dispatch({ type: `${subjectOf(type)}_RATING_UPSERT_ERROR`, newRatingObject, error });
    }
  };

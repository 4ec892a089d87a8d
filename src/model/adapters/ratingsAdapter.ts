import { toCamelCase } from '@/common/stringUtils';
import { ratingService } from '@/model/ratings/ratingService';
import type { Rating, RatingType } from '@/model/records/materials';
import { fields, flag, optional, text, UnreadableRecordError } from './readers';

export const ratingsAdapter = {
  singleFromRemote(json: unknown): Rating {
    const read = fields(json);
    const key = read('key', ratingKey);
    return {
      ...ratingService.desserializeBase(toRatingType(read('type', optional(text))), key),
      rating: read('rating', optional(flag)) ?? null,
      key,
      createdAt: read('created_at', optional(text)),
      updatedAt: read('updated_at', optional(text)),
    };
  },
};

function toRatingType(value?: string | null): RatingType {
  if (value !== 'video_rating' && value !== 'solution_rating') {
    throw new UnreadableRecordError('RemoteRatingObject is either a video rating or a solution rating');
  }
  return toCamelCase(value) as RatingType;
}

function ratingKey(value: unknown) {
  const key = text(value);
  if (!/[^/]/.test(key)) throw new UnreadableRecordError('not a key of ids');
  return key;
}

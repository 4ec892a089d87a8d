import type { RatingParts, RatingType, SolutionRatingParts, VideoRatingParts } from '@/model/records/materials';

/** The parts of the key of a rating. Their order counts: keys are read back by position. */
const keyFields = {
  solutionRating: ['syllabusId', 'chapterId', 'exerciseId', 'questionId'],
  videoRating: ['syllabusId', 'chapterId', 'videoId'],
} as const;

/** The key of a rating, on the device and at the service. */
function buildKey(rating: RatingParts): string {
  const values =
    rating.type === 'solutionRating'
      ? keyFields.solutionRating.map((field) => rating[field])
      : keyFields.videoRating.map((field) => rating[field]);
  return values.join('/');
}

function desserializeBase(type: 'solutionRating', key: string): SolutionRatingParts;
function desserializeBase(type: 'videoRating', key: string): VideoRatingParts;
function desserializeBase(type: RatingType, key: string): RatingParts;
function desserializeBase(type: RatingType, key: string) {
  const values = key.split('/').filter(Boolean);
  return { type, ...Object.fromEntries(keyFields[type].map((field, index) => [field, values[index]])) };
}

export const ratingService = { buildKey, desserializeBase };

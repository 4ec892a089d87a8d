import { upsertRating } from '@/actions/ratings';
import { getRatingsResource } from '@/data/selectors/ratings';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { ratingService } from '@/model/ratings/ratingService';
import type { RatingParts } from '@/model/records/materials';
import { useAppDispatch, useAppSelector, useIsOnline } from '@/store/hooks';
import { BinaryRating } from './BinaryRating';

interface OwnRatingProps {
  /** What is rated. */
  subject: RatingParts;
  title: string;
  scale?: number;
  /** Told at once: the rating is still on its way. */
  onRated?(rating: boolean): void;
}

const nothing = () => null;

/** Asks whether something helped. Nothing is there until it is known what the reader has said before. */
export function OwnRating({ subject, title, scale, onRated }: OwnRatingProps) {
  const dispatch = useAppDispatch();
  const isOnline = useIsOnline();
  const ratings = useAppSelector(getRatingsResource);
  return (
    <ResourceDependency resources={{ ratings }} renderLoading={nothing} renderError={nothing}>
      {(data) => (
        <BinaryRating
          disabled={!isOnline}
          onRate={(rating) => {
            void dispatch(upsertRating({ ...subject, rating }));
            onRated?.(rating);
          }}
          rating={data.ratings[subject.type]?.[ratingService.buildKey(subject)]?.rating}
          scale={scale}
          title={title}
        />
      )}
    </ResourceDependency>
  );
}

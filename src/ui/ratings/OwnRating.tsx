/*
 * Ties the rating buttons to the store: picks the reader's rating of this subject out of the
 * loaded ratings, and dispatches a new one on a press. Offline the buttons are disabled.
 */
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
  /** Called at once, before the school has the rating. */
  onRated?(rating: boolean): void;
}

/**
 * Used for loading and for errors alike, so ratings that fail to load leave the place empty,
 * without a message.
 */
const nothing = () => null;

/** Asks whether something helped. Draws nothing until the reader's earlier ratings are loaded. */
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
            // The promise is not awaited, so `onRated` is no sign that the rating was stored. A
            // subject without a rating gives undefined, and neither button is filled.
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

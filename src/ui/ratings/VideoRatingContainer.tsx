import { upsertRating } from '@/actions/ratings';
import { getRatingsResource } from '@/data/selectors/ratings';
import { ratingService } from '@/model/ratings/ratingService';
import { useAppDispatch, useAppSelector, useIsOnline, useIsStudent } from '@/store/hooks';
import { DEPRECATED_ResourceDependency } from '../gates/DEPRECATED_ResourceDependency';
import { BinaryRating } from './BinaryRating';

interface VideoRatingContainerProps {
  syllabusId: string;
  chapterId: string;
  videoId: string;
  /** Told at once: the rating is still on its way. */
  onVideoRatingSaved?: (rating: boolean) => void;
}

const nothing = () => null;

/** Asks whether a video lesson helped. Nothing is there until the reader's own ratings are. */
export function VideoRatingContainer({ onVideoRatingSaved, ...video }: VideoRatingContainerProps) {
  const dispatch = useAppDispatch();
  const isStudent = useIsStudent();
  const isOnline = useIsOnline();
  const ratings = useAppSelector(getRatingsResource);
  const subject = { type: 'videoRating' as const, ...video };

  const draw = () => (
    <BinaryRating
      title={isStudent ? 'Esta videoaula ajudou você?' : 'Esta videoaula foi útil?'}
      disabled={!isOnline}
      rating={ratings.data?.videoRating?.[ratingService.buildKey(subject)]?.rating}
      onRate={(rating) => {
        void dispatch(upsertRating({ ...subject, rating }));
        onVideoRatingSaved?.(rating);
      }}
    />
  );
  return (
    <DEPRECATED_ResourceDependency
      resources={[ratings]}
      renderLoading={nothing}
      renderPermanentError={nothing}
      renderSuccess={draw}
      renderRefreshing={draw}
    />
  );
}
VideoRatingContainer.displayName = 'VideoRatingContainer';

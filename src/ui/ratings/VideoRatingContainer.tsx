import { useIsStudent } from '@/store/hooks';
import { OwnRating } from './OwnRating';

interface VideoRatingContainerProps {
  syllabusId: string;
  chapterId: string;
  videoId: string;
  onVideoRatingSaved?: (rating: boolean) => void;
}

/** Asks whether a video lesson helped. */
export const VideoRatingContainer = ({ onVideoRatingSaved, ...video }: VideoRatingContainerProps) => (
  <OwnRating
    onRated={onVideoRatingSaved}
    subject={{ type: 'videoRating', ...video }}
    title={useIsStudent() ? 'Esta videoaula ajudou você?' : 'Esta videoaula foi útil?'}
  />
);

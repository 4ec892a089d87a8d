import { isReady } from '@/data/resources/state/resourceState';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useAppSelector } from '@/store/hooks';
import type { HighlightAuthor } from './ActionAuthorAndTimestampIndicator';

export interface HighlightReader {
  isHighlightMine: (highlight: ChapterHighlight) => boolean;
  /** Undefined also while the teachers and coordinators are not loaded. */
  getAuthor: (highlight: ChapterHighlight) => HighlightAuthor | undefined;
  /** Only teachers share their highlights. */
  mayShowPrivacyInformation: boolean;
}

export function useHighlightReader(): HighlightReader {
  const user = useAppSelector((state) => state.user);
  const members = useAppSelector((state) => {
    const resource = getAllTeachersAndCoordinatorsResource(state);
    return isReady(resource) ? resource.data : undefined;
  });
  return {
    isHighlightMine: (highlight) => isMyHighlight(highlight, user),
    getAuthor: ({ authorId }) => (authorId ? members?.[authorId] : undefined),
    mayShowPrivacyInformation: user.isTeacher(),
  };
}

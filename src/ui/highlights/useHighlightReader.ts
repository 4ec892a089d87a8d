import { isReady } from '@/data/resources/state/resourceState';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useAppSelector } from '@/store/hooks';
import type { HighlightAuthor } from './ActionAuthorAndTimestampIndicator';

export interface HighlightReader {
  isHighlightMine: (highlight: ChapterHighlight) => boolean;
  /** Undefined for an unknown author, and until the teachers and coordinators are loaded. */
  getAuthor: (highlight: ChapterHighlight) => HighlightAuthor | undefined;
  /** True for teachers: nobody else shares highlights. */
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

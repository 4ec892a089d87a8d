import { useCallback, useMemo } from 'react';
import { getHighlightsByCardId } from '@/data/selectors/highlights/chapterHighlights';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { getContentRestrictions } from '@/model/chapters/contentRestrictions';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useAppSelector } from '@/store/hooks';
import { ChapterLecturePreview } from '@/ui/pages/ChapterLecturePreview';

interface PagesPreviewProps {
  chapter: Chapter;
  syllabusId?: string;
  isPreviewing: boolean;
  primaryColor: string;
  secondaryColor: string;
}

/** Small previews of a chapter's pages, with their highlights. A press opens the page. */
export function PagesPreview({ chapter, syllabusId, isPreviewing, ...colors }: PagesPreviewProps) {
  const { id: chapterId, versionId, cards } = chapter;
  const navigator = useNavigator();
  const user = useAppSelector((state) => state.user);
  const highlightsByCardId = useAppSelector((state) => getHighlightsByCardId(state, { chapterId, versionId }));
  const role = user.getActiveRole();
  const restrictions = useMemo(() => getContentRestrictions(role), [role]);
  return (
    <ChapterLecturePreview
      {...colors}
      cards={cards}
      highlightsByCardId={highlightsByCardId}
      isHighlightMine={useCallback((highlight: ChapterHighlight) => isMyHighlight(highlight, user), [user])}
      onCardPress={useCallback(
        (card) =>
          navigator.present({
            screen: 'ChapterLecture',
            props: { syllabusId, chapterId, versionId, selectedCardIndex: cards.indexOf(card), isPreviewing },
          }),
        [navigator, syllabusId, chapterId, versionId, cards, isPreviewing],
      )}
      shouldRestrictBox={restrictions.box}
      shouldRestrictCell={restrictions.cell}
      shouldShowHighlightIndicator
    />
  );
}

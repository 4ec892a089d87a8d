/*
 * Reads the highlights from the store, grouped by paragraph, and turns each group into an item for
 * the list. A press or an edit leads to the reading screen at the group's page, while a deletion
 * is dispatched to the store. A group whose text is gone has no page: it comes last, cannot be
 * opened, and still allows deletion.
 */
import { partition, sortBy } from 'es-toolkit';
import { deleteHighlight } from '@/actions/highlights';
import { track } from '@/common/reports/track';
import {
  getReadersHighlightsForPreview,
  getReadersHighlightsResource,
} from '@/data/selectors/highlights/readersHighlights';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { useRefreshErrorNotice } from '@/kit/gates/useRefreshErrorNotice';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Syllabus } from '@/model/records/syllabus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';
import { ChapterHighlights, type ChapterHighlightsProps, type HighlightPreviewItem } from './ChapterHighlights';

interface ChapterHighlightsSceneProps extends Pick<ChapterHighlightsProps, 'primaryColor' | 'scrollableViewProps'> {
  chapter: Chapter;
  syllabus: Pick<Syllabus, 'id'>;
  initiallySelectedHighlightId?: string;
}

/** All highlights of a chapter that the reader may see, in the order of its pages. */
export function ChapterHighlightsScene({ chapter, syllabus, ...props }: ChapterHighlightsSceneProps) {
  const navigator = useNavigator();
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const resource = useAppSelector((state) => getReadersHighlightsResource(state, syllabus.id));
  const place = { chapterId: chapter.id, versionId: chapter.versionId, syllabusId: syllabus.id };
  const groups = useAppSelector((state) => getReadersHighlightsForPreview(state, place));
  useRefreshErrorNotice([resource]);
  useWhatReadersWrote(chapter, syllabus.id);

  // The event counts pages from 1: cardIndex 2 is sent as number 3 with the id of cards[2].
  // Without a page both fields are null.
  const log = (name: string, content: string, cardIndex: number | null) =>
    track(name, {
      'Chapter Title': chapter.title,
      'Card Id': cardIndex === null ? null : chapter.cards[cardIndex]?.id,
      'Card number': cardIndex === null ? null : cardIndex + 1,
      'Highlighted Content': content,
    });
  // Without a highlight the chapter still opens at the page, with none selected. isEdited tells
  // the reading screen to start editing the one selected.
  const open = (highlight: ChapterHighlight | undefined, cardIndex: number, isEdited: boolean) =>
    navigator.present({
      screen: 'ChapterLecture',
      props: {
        syllabusId: syllabus.id,
        chapterId: chapter.id,
        versionId: chapter.versionId,
        selectedCardIndex: cardIndex,
        initiallySelectedHighlightId: highlight?.id,
        editInitiallySelectedHighlight: isEdited,
      },
    });

  // partition splits a group into the reader's own highlights and the others, and flat joins them
  // again, own first. The order within each part stays: theirs A, mine B, theirs C becomes B, A,
  // C.
  const items = groups.map(
    ({ highlights, highlightable, cardIndex }): HighlightPreviewItem => ({
      cardIndex,
      highlightable,
      highlights: partition(highlights, (highlight) => isMyHighlight(highlight, user)).flat(),
      ...(cardIndex !== null && {
        // This and onEditPress exist just for a group with a page. Otherwise false is spread,
        // which adds nothing, and the card gets no press handler.
        onPress() {
          log('Highlight accessed via highlight tab', highlightable.content, cardIndex);
          open(highlights[0], cardIndex, false);
        },
        onEditPress: (highlight) => open(highlight, cardIndex, true),
      }),
      // Outside the condition above, so that a highlight whose text is gone can still be removed.
      onDeletePress(highlight) {
        // The dispatch is not awaited, so the event is sent without knowing its result.
        dispatch(deleteHighlight(highlight));
        log('Highlight deleted', highlight.content, cardIndex);
      },
    }),
  );
  // A missing page sorts as cards.length, one past the last index: in a chapter of 10 cards, pages
  // have 0 to 9 and null becomes 10. Groups on the same page keep the order in which the selector
  // gave them.
  return (
    <ChapterHighlights
      highlightGroups={sortBy(items, [({ cardIndex }) => cardIndex ?? chapter.cards.length])}
      primaryColor={props.primaryColor}
      scrollableViewProps={props.scrollableViewProps}
    />
  );
}

/*
 * Connects the side notes with the page: each note becomes a `CommentsBalloon`, and its presses
 * select a highlight and scroll to it. The selected id and the scrolling belong to the parent, so
 * a press takes effect through new props.
 */
import { sideNoteKeyExtractor } from '@/model/highlights/sideNotes';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { CommentsBalloon } from '../highlights/CommentsBalloon';
import type { ScrollOptions } from './getScrollGoal';
import { type SideNote, SideNotes } from './SideNotes';

interface PageNotesProps {
  sideNotes: readonly SideNote[];
  selectedId: string | null;
  select(id: string): void;
  /**
   * Passed on to `SideNotes` instead of unmounting the notes here.
   */
  visible: boolean;
  primaryColor: string;
  scrollToHighlight(id: string, options: ScrollOptions): void;
  onEditHighlightRequested?(highlight: ChapterHighlight): void;
  onHighlightDeleteRequested?(highlight: ChapterHighlight): void;
}

/** The notes of readers, each beside its paragraph. */
export function PageNotes({
  sideNotes,
  selectedId,
  select,
  visible,
  primaryColor,
  scrollToHighlight,
  onEditHighlightRequested,
  onHighlightDeleteRequested,
}: PageNotesProps) {
  // One note can hold several highlights and counts as selected if one of them has the id. Without
  // a match, as with null, no key is passed.
  const selected = sideNotes.find(({ highlights }) => highlights.some(({ id }) => id === selectedId));
  // Selects and scrolls with the same id, so that the marked note and the visible paragraph agree.
  // A press on a balloon uses its first highlight and scrolls only if that is out of the screen,
  // while editing brings the highlight to the top.
  const goTo = ({ id }: ChapterHighlight, options: ScrollOptions) => {
    select(id);
    scrollToHighlight(id, options);
  };
  return (
    <SideNotes
      sideNotes={sideNotes}
      keyExtractor={sideNoteKeyExtractor}
      selectedSideNoteKey={selected && sideNoteKeyExtractor(selected)}
      visible={visible}
      renderSideNote={({ highlights }, isSelected) => (
        <CommentsBalloon
          highlights={highlights}
          primaryColor={primaryColor}
          arrowDirection="left"
          isSelected={isSelected}
          showMoreOptions
          onBalloonPress={() =>
            highlights[0] && goTo(highlights[0], { anchoringMode: 'center', onlyIfOutOfScreen: true })
          }
          onEditingPress={(highlight) => {
            // Leaves before `goTo`, so that without a handler the page neither scrolls nor changes
            // its selection.
            if (!onEditHighlightRequested) return;
            goTo(highlight, { anchoringMode: 'top' });
            onEditHighlightRequested(highlight);
          }}
          onDeletePress={onHighlightDeleteRequested}
        />
      )}
    />
  );
}

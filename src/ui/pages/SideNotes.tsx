import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { Animated, type StyleProp, View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { alignSelectedNote, placeSideNotes } from '@/model/chapters/placeSideNotes';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';

export interface SideNote {
  /** Of one paragraph. */
  highlights: ChapterHighlight[];
  /** Where the paragraph stands on the page. */
  anchorY: number;
}

interface SideNotesProps {
  /** In the order of the page. */
  sideNotes: readonly SideNote[];
  keyExtractor(note: SideNote): string;
  selectedSideNoteKey?: string | null;
  renderSideNote(note: SideNote, isSelected: boolean): ReactNode;
  visible?: boolean;
  extraStyles?: StyleProp<ViewStyle>;
}

const SLIDE_MS = 400;

/** The notes beside a page. The selected one stands level with its paragraph, and no two overlap. */
export function SideNotes({
  sideNotes,
  keyExtractor,
  selectedSideNoteKey,
  renderSideNote,
  visible = true,
  extraStyles,
}: SideNotesProps) {
  const [heights, setHeights] = useState<ReadonlyMap<string, number>>(new Map());
  // Without a selected note, all stay where the last selection has put them.
  const [lastSelected, setLastSelected] = useState(selectedSideNoteKey);
  if (selectedSideNoteKey && selectedSideNoteKey !== lastSelected) setLastSelected(selectedSideNoteKey);

  const placed = useMemo(() => {
    const notes = sideNotes.map((note) => {
      const key = keyExtractor(note);
      return { key, anchorY: note.anchorY, height: heights.get(key) ?? 0 };
    });
    return notes.every(({ height }) => height > 0) ? alignSelectedNote(placeSideNotes(notes), lastSelected) : null;
  }, [sideNotes, heights, lastSelected, keyExtractor]);

  // While a new note is measured, the others stand as before, and the page keeps its length.
  const [standing, setStanding] = useState(placed);
  if (placed && placed !== standing) setStanding(placed);

  if (!visible) return null;
  const last = standing?.at(-1);
  return (
    // The page goes on to the end of its last note.
    <View style={[styles.column, last && { minHeight: last.y + last.height }, extraStyles]} testID="side-notes-view">
      {sideNotes.map((note) => {
        const key = keyExtractor(note);
        const measure = (height: number) => {
          if (height > 0 && heights.get(key) !== height) setHeights((known) => new Map(known).set(key, height));
        };
        return (
          <SlidingNote
            key={key}
            y={standing?.find((one) => one.key === key)?.y}
            selectedKey={lastSelected}
            onHeight={measure}
          >
            {renderSideNote(note, key === selectedSideNoteKey)}
          </SlidingNote>
        );
      })}
    </View>
  );
}
SideNotes.displayName = 'SideNotes';

interface SlidingNoteProps {
  /** Undefined until the note is measured. Until then it is invisible. */
  y?: number;
  /** Notes slide to a new place when another one is selected. After any other change they stand there at once. */
  selectedKey?: string | null;
  onHeight(height: number): void;
  children: ReactNode;
}

function SlidingNote({ y, selectedKey, onHeight, children }: SlidingNoteProps) {
  const top = useRef(new Animated.Value(0)).current;
  const before = useRef<Pick<SlidingNoteProps, 'selectedKey'>>(undefined);
  useEffect(() => {
    if (y === undefined) return;
    const isMoved = before.current && before.current.selectedKey !== selectedKey;
    // An animation even if it takes no time: after a mere `setValue`, taps would miss the note until it is drawn again.
    Animated.timing(top, { toValue: y, duration: isMoved ? SLIDE_MS : 0, useNativeDriver: true }).start();
    before.current = { selectedKey };
  }, [y, selectedKey, top]);
  return (
    <Animated.View
      style={[styles.note, { transform: [{ translateY: top }] }, y === undefined && styles.unseen]}
      pointerEvents={y === undefined ? 'none' : 'box-none'}
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
    >
      {children}
    </Animated.View>
  );
}

const styles = styleSheet.create({
  column: { flex: 1, marginRight: 10 },
  note: { left: 0, paddingBottom: 14, position: 'absolute', right: 0, top: 0 },
  unseen: { opacity: 0 },
});

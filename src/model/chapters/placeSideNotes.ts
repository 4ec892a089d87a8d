interface PlacedNote {
  key: string;
  /** Where its paragraph stands on the page. */
  anchorY: number;
  height: number;
  y: number;
}

/**
 * Puts each note level with its paragraph or, if the note above is in the way, right below that note. Takes the notes
 * in page order.
 */
export function placeSideNotes(notes: readonly Omit<PlacedNote, 'y'>[]): PlacedNote[] {
  const placed: PlacedNote[] = [];
  for (const note of notes) placed.push({ ...note, y: Math.max(note.anchorY, endOf(placed.at(-1))) });
  return placed;
}

const endOf = (note?: PlacedNote) => (note ? note.y + note.height : Number.NEGATIVE_INFINITY);

/** Puts the selected note exactly level with its paragraph, and the others out of its way. */
export function alignSelectedNote(notes: readonly PlacedNote[], selectedKey?: string | null): PlacedNote[] {
  const aligned = notes.map((note) => ({ ...note }));
  const index = aligned.findIndex(({ key }) => key === selectedKey);
  const selected = aligned[index];
  if (!selected) return aligned;
  const distance = selected.anchorY - selected.y;
  selected.y = selected.anchorY;
  if (distance === 0) return aligned;

  // If the selected note moves up, it pushes up the notes above it. The notes below have more room then, and move
  // nearer to their paragraphs. If it moves down, it is the other way round.
  let next = selected;
  for (const note of aligned.slice(0, index).reverse()) {
    const room = next.y - note.height;
    note.y = distance < 0 ? Math.min(room, note.y, note.anchorY) : Math.min(room, note.anchorY);
    next = note;
  }
  next = selected;
  for (const note of aligned.slice(index + 1)) {
    note.y = distance > 0 ? Math.max(endOf(next), note.y, note.anchorY) : Math.max(endOf(next), note.anchorY);
    next = note;
  }
  return aligned;
}

import { useState } from 'react';
import { highlightIdsFromBoxes } from '@/model/highlights/getHighlightables';
import type { ContentBox } from '@/model/models/ContentBox';

/** The selected highlight, whose note stands out. Making a highlight selects it, and deleting it ends the selection. */
export function useSelectedHighlight(boxes: readonly ContentBox[]) {
  const [selectedId, select] = useState<string | null>(null);
  const [known, setKnown] = useState(boxes);
  if (known !== boxes) {
    setKnown(boxes);
    if (known.length === boxes.length) {
      const before = new Set(highlightIdsFromBoxes(known));
      const ids = highlightIdsFromBoxes(boxes);
      const added = ids.find((id) => !before.has(id));
      if (added) select(added);
      else if (selectedId && !ids.includes(selectedId)) select(null);
    }
  }
  return [selectedId, select] as const;
}

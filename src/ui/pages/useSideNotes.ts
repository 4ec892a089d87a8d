import { isEqual } from 'es-toolkit';
import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { measure, measureWith, type Placed } from '@/kit/lists/findInScrollView';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import type { ContentBox } from '@/model/models/ContentBox';
import type { Anchor } from '../cells/PageContext';
import type { SideNote } from './SideNotes';

interface Page {
  boxes: readonly ContentBox[];
  anchors: ReadonlyMap<Anchor, Placed>;
  /** The view in which the notes stand: their places are measured from its top. */
  frame: RefObject<ViewInstance | null>;
}

/** The highlighted paragraphs of a page with the places that their notes should have. */
export function useSideNotes({ boxes, anchors, frame }: Page, isWide: boolean) {
  const [sideNotes, setSideNotes] = useState<readonly SideNote[]>([]);
  const latest = useRef(0);
  const place = useCallback(async () => {
    latest.current += 1;
    const turn = latest.current;
    if (!isWide || !frame.current) return;
    const marked = boxes.flatMap(getHighlightables).flatMap((paragraph) => {
      const view = anchors.get(paragraph);
      return view && paragraph.highlights.length ? { highlights: paragraph.highlights, view } : [];
    });
    const [page, places] = await measureWith(frame.current, () => Promise.all(marked.map(({ view }) => measure(view))));
    if (turn !== latest.current) return;
    const notes = marked.flatMap(({ highlights }, index) => {
      const found = places[index];
      // Paragraphs of a folded box have no height, and get no notes.
      return found && found.bottom > found.top ? { highlights, anchorY: found.top - page.top } : [];
    });
    setSideNotes((known) => (isEqual(known, notes) ? known : notes));
  }, [boxes, anchors, frame, isWide]);

  useEffect(() => {
    void place();
    return () => {
      latest.current += 1;
    };
  }, [place]);
  return { sideNotes, place };
}

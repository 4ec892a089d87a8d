import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { createHighlight, deleteHighlight, updateHighlight } from '@/actions/highlights';
import { getHighlights } from '@/data/selectors/highlights/chapterHighlights';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { OneTimeProps } from '@/kit/tips/oneTimeShow';
import { useLatest } from '@/kit/useLatest';
import { highlightDefaultColorInfo } from '@/model/highlights/highlightColors';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { saveNow } from '@/store/persistence/saveNow';
import { createHighlightLog } from './createHighlightLog';
import type { HighlightNote } from './editor/useHighlightDraft';

export type HighlightTips = OneTimeProps<'highlightTutorialDone' | 'shareHighlightTutorialDone'>;

export interface Highlighted {
  /** The chapter with its highlights. */
  chapter: Chapter;
  /** Without it no new highlights can be made. */
  syllabus?: Syllabus;
  selectedCardIndex: number;
  onHighlightCreated?(): void;
}

type Sheet = 'shareTutorial' | 'editHighlight' | 'viewHighlights';

/** Which sheet about highlights is open over the pages, and what happens when readers make, edit or delete one. */
export function useHighlighting(props: Highlighted & HighlightTips) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [sheet, open] = useState<Sheet | null>(null);
  const [edited, setEdited] = useState<ChapterHighlight>();
  const [listed, setListed] = useState<Paragraph>();
  const [isSharingNew, setSharingNew] = useState(false);

  const latest = useLatest({ ...props, edited });
  /** Paragraphs highlighted since the last drawing: a third tap after a double tap would highlight them again. */
  const justMarked = useRef(new Set<Paragraph>());
  // biome-ignore lint/correctness/useExhaustiveDependencies: it shows the new marks by now
  useLayoutEffect(() => justMarked.current.clear(), [props.chapter]);

  const actions = useMemo(() => {
    const log = createHighlightLog(() => ({
      chapter: latest.current.chapter,
      pageIndex: latest.current.selectedCardIndex,
    }));
    const recordTutorial = () => void latest.current.onShown('highlightTutorialDone');

    function edit(highlight: ChapterHighlight) {
      const { user } = getState();
      // A link may name somebody else's highlight.
      if (!isMyHighlight(highlight, user)) return;
      recordTutorial();
      setEdited(highlight);
      open(user.isTeacher() && !latest.current.shareHighlightTutorialDone ? 'shareTutorial' : 'editHighlight');
    }
    function create(
      { content, highlightedPart, initialIndex, finalIndex, shared }: NewHighlight,
      paragraph: Paragraph,
    ) {
      const { chapter, syllabus, onHighlightCreated } = latest.current;
      if (!syllabus || !isSyllabusIntervalCurrent(getSelectedSyllabusInterval(getState()))) return;
      if (justMarked.current.has(paragraph)) return;
      justMarked.current.add(paragraph);
      const place = [syllabus.id, chapter.id] as const;
      const part = [content, highlightedPart ?? null, initialIndex ?? null, finalIndex ?? null] as const;
      const anchor = paragraph.highlightAnchor ?? null;
      const id = dispatch(createHighlight(...place, ...part, Boolean(shared), anchor, highlightDefaultColorInfo.name));
      const created = getHighlights(getState(), { chapterId: chapter.id }).find((one) => one.id === id);
      if (!created) return;
      log.created(created);
      onHighlightCreated?.();
      edit(created);
    }
    function remove(highlight: ChapterHighlight) {
      dispatch(deleteHighlight(highlight));
      log.deleted(highlight);
    }
    function close() {
      open(null);
      setSharingNew(false);
    }
    return {
      /** For the pages. */
      requests: {
        onCreateHighlightRequested: create,
        onEditHighlightRequested: edit,
        onEditHighlightsRequested(paragraph: Paragraph) {
          recordTutorial();
          setListed(paragraph);
          open('viewHighlights');
        },
        onHighlightDeleteRequested: remove,
        onHighlightTutorialDismiss: recordTutorial,
      },
      close,
      save(highlight: ChapterHighlight, note: HighlightNote) {
        dispatch(updateHighlight(highlight.id, note.comment, note.hashtags, note.shared, note.color));
        // The app may be closed right after.
        void dispatch(saveNow);
        log.saved(highlight, note);
      },
      remove(highlight: ChapterHighlight) {
        remove(highlight);
        close();
      },
      tryToShare: () => latest.current.edited && log.sharingTried(latest.current.edited),
      endShareTutorial() {
        setSharingNew(true);
        open('editHighlight');
        void latest.current.onShown('shareHighlightTutorialDone');
      },
    };
  }, [dispatch, getState, latest]);

  return { sheet, edited, listed, isSharingNew, actions };
}

export type Highlighting = ReturnType<typeof useHighlighting>;

type NewHighlight = Pick<ChapterHighlight, 'content'> &
  Partial<Pick<ChapterHighlight, 'highlightedPart' | 'initialIndex' | 'finalIndex' | 'shared'>>;

import { useEffect, useRef, useState } from 'react';
import { draftHighlight } from '@/actions/highlights';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { useTypedText } from '@/kit/typing/useTypedText';
import { useLatest } from '@/kit/useLatest';
import { highlightDefaultColorInfo } from '@/model/highlights/highlightColors';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useAppDispatch } from '@/store/hooks';
import { addHashtag } from './formatHashtag';

export type HighlightNote = Pick<ChapterHighlight, 'comment' | 'hashtags' | 'shared' | 'color'>;

/**
 * What is written on a highlight. The device keeps it at once; the school gets it when the editing ends, whatever ends
 * it: the class must not read a teacher's half of a sentence.
 */
export function useHighlightDraft(
  highlight: ChapterHighlight,
  isOnScreen: boolean,
  onEnd: (note: HighlightNote) => void,
) {
  const dispatch = useAppDispatch();
  const [note, setNote] = useState({ ...highlight, hashtagBeingWritten: '' });
  // Ahead of the drawing: several things may end the editing in one turn.
  const latest = useRef(note);
  /** Who only reads a note writes nothing: another device may have a newer one. */
  const isChanged = useRef(Boolean(highlight.syncStatus.isDraft));
  const end = useLatest(onEnd);

  const getNote = (): HighlightNote => {
    const { comment, hashtags, hashtagBeingWritten, shared, color } = latest.current;
    const all = addHashtag(hashtags, hashtagBeingWritten);
    return { comment, hashtags: all, shared, color: color ?? highlightDefaultColorInfo.name };
  };
  function change(written: Partial<typeof note>) {
    latest.current = { ...latest.current, ...written };
    setNote(latest.current);
    isChanged.current = true;
    // Whom it is shared with changes once, at the end.
    dispatch(draftHighlight(highlight.id, { ...getNote(), shared: highlight.shared }));
  }
  const comment = useTypedText({
    place: highlight.id,
    storedText: note.comment,
    onStore: (text) => change({ comment: text }),
  });

  const finish = useLatest(() => {
    comment.end();
    if (!isChanged.current) return;
    isChanged.current = false;
    end.current(getNote());
  });
  useEffect(() => {
    const save = () => finish.current();
    const release = holdUnsavedWork(save, highlight.id);
    return () => {
      release();
      save();
    };
  }, [finish, highlight.id]);
  useEffect(() => {
    if (!isOnScreen) finish.current();
  }, [isOnScreen, finish]);

  return {
    comment,
    hashtags: note.hashtags,
    hashtagBeingWritten: note.hashtagBeingWritten,
    isShared: note.shared,
    changeHashtags: (hashtags: string[], hashtagBeingWritten: string) => change({ hashtags, hashtagBeingWritten }),
    share: (shared: boolean) => change({ shared }),
    /** For a highlight that is being deleted: there is nothing to save. */
    discard() {
      comment.end();
      isChanged.current = false;
    },
  };
}

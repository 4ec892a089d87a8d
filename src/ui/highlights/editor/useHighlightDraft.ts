import { useEffect, useRef, useState } from 'react';
import { draftHighlight } from '@/actions/highlights';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { createHighlightReader } from '@/data/selectors/highlights/findHighlight';
import { useTypedText } from '@/kit/typing/useTypedText';
import { useLatest } from '@/kit/useLatest';
import { highlightDefaultColorInfo } from '@/model/highlights/highlightColors';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { addHashtag } from './formatHashtag';

export type HighlightNote = Pick<ChapterHighlight, 'comment' | 'hashtags' | 'shared' | 'color'>;

/**
 * What is written on a highlight. The device keeps it at once. The school only gets it when the editing ends, whatever
 * ends it: the class must not read the first half of a teacher's sentence.
 */
export function useHighlightDraft(opened: ChapterHighlight, isOnScreen: boolean, onEnd: (note: HighlightNote) => void) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [read] = useState(() => createHighlightReader(opened));
  const highlight = useAppSelector(read);
  /** The hashtag in the input. The stored highlight has it already, but the finished hashtags are shown without it. */
  const [newHashtag, setNewHashtag] = useState('');
  /** Whether to share the highlight, if that was changed here. It takes effect at the end of the editing. */
  const [chosen, setChosen] = useState<{ shared?: boolean }>({});
  // The same choice, at once: the editing may end before `chosen` has its new value.
  const latestChoice = useRef(chosen);
  /** Whether there is anything to save. Who only reads a note must not save it: another device may have a newer one. */
  const isChanged = useRef(Boolean(opened.syncStatus.isDraft));
  const end = useLatest(onEnd);

  function change(written: Partial<Pick<HighlightNote, 'comment' | 'hashtags'>>) {
    isChanged.current = true;
    dispatch(draftHighlight(read(getState()), written));
  }
  const comment = useTypedText({
    place: opened.id,
    storedText: highlight.comment,
    onStore: (text) => change({ comment: text }),
  });

  const finish = useLatest(() => {
    comment.end();
    if (!isChanged.current) return;
    isChanged.current = false;
    const { comment: text, hashtags, shared, color } = read(getState());
    const note = { comment: text, hashtags, shared, color: color ?? highlightDefaultColorInfo.name };
    end.current({ ...note, ...latestChoice.current });
  });
  useEffect(() => {
    const save = () => finish.current();
    const release = holdUnsavedWork(save, opened.id);
    return () => {
      release();
      save();
    };
  }, [finish, opened.id]);
  useEffect(() => {
    if (!isOnScreen) finish.current();
  }, [isOnScreen, finish]);

  return {
    comment,
    hashtags: highlight.hashtags.filter((label) => label !== newHashtag),
    isShared: chosen.shared ?? highlight.shared,
    changeHashtags(hashtags: string[], hashtagBeingWritten: string) {
      setNewHashtag(hashtags.includes(hashtagBeingWritten) ? '' : hashtagBeingWritten);
      change({ hashtags: addHashtag(hashtags, hashtagBeingWritten) });
    },
    share(shared: boolean) {
      latestChoice.current = { shared };
      setChosen(latestChoice.current);
      change({});
    },
    /** For a highlight that is being deleted: there is nothing to save. */
    discard() {
      comment.end();
      isChanged.current = false;
    },
  };
}

import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { logError } from '@/common/reports/log';
import { getChapterFromVersion } from '@/data/selectors/chapters';
import { EscapableSpinner } from '@/kit/gates/EscapableSpinner';
import type { Chapter } from '@/model/models/Chapter';
import { loadChapterVersion } from '@/offline/refreshChapter';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterNotFound } from './ChapterNotFound';

interface ChapterOfVersionProps {
  chapterId: string;
  versionId: string;
  /** Whether to show the version as it is being edited, and not as it is published. */
  isDraft: boolean;
  onClose(): void;
  children(chapter: Chapter, refresh: () => void): ReactNode;
}

/** Loads one version of a chapter from the platform service, whichever book it belongs to. */
export function ChapterOfVersion({ chapterId, versionId, isDraft, onClose, children }: ChapterOfVersionProps) {
  const dispatch = useAppDispatch();
  const chapter = useAppSelector((state) => getChapterFromVersion(state, { chapterId, versionId }));
  const [hasEnded, setEnded] = useState(false);
  const load = () => {
    setEnded(false);
    // The store shows how the loading has ended: with a chapter, or with none.
    dispatch(loadChapterVersion(chapterId, versionId, isDraft))
      .catch(logError)
      .finally(() => setEnded(true));
  };
  const begin = useEffectEvent(load);
  useEffect(() => begin(), []);
  if (chapter) return children(chapter, load);
  if (hasEnded) return <ChapterNotFound onClose={onClose} onRetry={load} />;
  return <EscapableSpinner buttonType="back" onEscape={onClose} />;
}

import { useEffect, useEffectEvent } from 'react';
import { getChapterFromVersion } from '@/data/selectors/chapters';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import type { AppState } from '@/store/appReducer';
import { useGetState } from '@/store/hooks';
import { logChapterEvent } from '../overview/useChapterLog';

export interface SourceOfPreview {
  chapterId: string;
  /** The first of these that is given tells where the chapter comes from. */
  collectionId?: string | null;
  syllabusId?: string | null;
  versionId?: string | null;
}

/** What the device knows of the chapter: for a `versionId` alone nothing, until that version is loaded. */
function getDescription(state: AppState, { chapterId, syllabusId, versionId, ...given }: SourceOfPreview) {
  const syllabus = syllabusId ? getSyllabusResourceSelector(syllabusId)(state).data : undefined;
  const collectionId = given.collectionId || syllabus?.collectionId;
  if (collectionId) return getChapterDescriptionFromCollection(state, { chapterId, collectionId });
  return versionId ? getChapterFromVersion(state, { chapterId, versionId }) : undefined;
}

/** Sends the analytics event that a preview was opened, if the device already knows its chapter. */
export function useOpeningLog(source: SourceOfPreview) {
  const getState = useGetState();
  const tellOpened = useEffectEvent(() => {
    const description = getDescription(getState(), source);
    if (!description) return;
    const { subject, title } = description;
    logChapterEvent('opened', { 'Chapter Title': title, Subject: subject?.name, Syllabus: 'Não associado' });
  });
  useEffect(() => tellOpened(), []);
}

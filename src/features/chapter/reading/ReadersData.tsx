import { useEffect } from 'react';
import { syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { logError } from '@/common/reports/log';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import type { Chapter } from '@/model/models/Chapter';
import { useAppDispatch, useAppSelector, useIsStudent } from '@/store/hooks';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';

interface ReadersDataProps {
  chapter: Pick<Chapter, 'id' | 'collectionId'>;
  syllabusId?: string;
  isPreviewing: boolean;
}

/** In ms. */
const answerSyncInterval = 300_000;

/** While a chapter is open, fetches and sends its answers and highlights. Its pages never wait for them. */
export function ReadersData({ chapter, syllabusId, isPreviewing }: ReadersDataProps) {
  const dispatch = useAppDispatch();
  const isStudent = useIsStudent();
  const authors = useAppSelector(getAllTeachersAndCoordinatorsResource);

  useWhatReadersWrote(chapter, syllabusId);
  useEffect(() => {
    if (!isStudent) return;
    const timer = setInterval(() => dispatch(syncChapterAnswers()).catch(logError), answerSyncInterval);
    return () => clearInterval(timer);
  }, [isStudent, dispatch]);

  return !isPreviewing && <FetchedBeside resources={{ authors }} />;
}

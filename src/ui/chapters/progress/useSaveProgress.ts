import {
  DEPRECATED_chapterCheckIn,
  DEPRECATED_chapterCheckOut,
  DEPRECATED_deleteChapterProgress,
} from '@/actions/chapterProgress';
import { EventLogger } from '@/common/reports/EventLogger';
import { logError } from '@/common/reports/log';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import type { ChapterProgressData, StudentGroup } from '@/model/records/studentGroup';
import { chapterProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { getChapterProgressOfGroup } from '@/model/syllabi/groupsWithProgress';
import { pinChapter } from '@/offline/pinChapter';
import { useAppDispatch, useGetState } from '@/store/hooks';
import type { ChapterProgressProps } from './ChapterProgress';
import type { ProgressStatus } from './progressStatuses';

/** What became of it. Nothing is saved for a class that had not started, and still has not. */
type SaveOutcome = 'saved' | 'failed' | 'nothing to save';

export type SaveProgress = (status: ProgressStatus, group: StudentGroup) => Promise<SaveOutcome>;

/** Tells the school how far a class is. What is shown follows its answer. */
export function useSaveProgress(
  { actionOrigin, chapterId, initialTab, syllabus }: ChapterProgressProps,
  progresses: readonly ChapterProgressData[],
): SaveProgress {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  return async (status, group) => {
    const { collectionId } = syllabus;
    const log = (step: string) => {
      const chapter = getChapterDescriptionFromCollection(getState(), { chapterId, collectionId });
      EventLogger.logEvent(`Chapter Progress - ${step}`, {
        Ano: group.schoolYear,
        'Chapter Title': chapter?.title,
        'Initial Tab': initialTab,
        Origin: actionOrigin,
        'School Unit': group.schoolUnit ?? undefined,
        Subject: chapter?.subject.name,
        Syllabus: syllabus.title,
        Turma: group.name,
        Year: group.schoolYear,
      });
    };
    const start = () => {
      const known = getChapterProgressOfGroup(progresses, group);
      const place = [chapterId, syllabus.id, group.tagIds, group.id] as const;
      switch (status) {
        case chapterProgressStatus.CHECK_IN: {
          const asked = dispatch(DEPRECATED_chapterCheckIn(...place));
          // Whatever the school answers: the class is about to read it.
          dispatch(pinChapter(chapterId, collectionId)).catch(logError);
          log('Check In');
          return asked;
        }
        case chapterProgressStatus.CHECKOUT: {
          const asked = dispatch(DEPRECATED_chapterCheckOut(...place));
          log('Checkout');
          return asked;
        }
        case chapterProgressStatus.NOT_STARTED: {
          if (!known) return null;
          const asked = dispatch(DEPRECATED_deleteChapterProgress(known));
          log('Not Started');
          return asked;
        }
      }
    };
    const outcome = await start();
    if (!outcome) return 'nothing to save';
    return outcome.type.endsWith('_SUCCESS') ? 'saved' : 'failed';
  };
}

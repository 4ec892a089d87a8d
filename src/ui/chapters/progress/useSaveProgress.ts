import { readStatus } from '@/actions/writes/kinds/chapterProgress';
import { saveSteps } from '@/actions/writes/saveSteps';
import { EventLogger } from '@/common/reports/EventLogger';
import { logError } from '@/common/reports/log';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { chapterProgressStatus, type ProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { pinChapter } from '@/offline/pinChapter';
import { useAppDispatch, useGetState } from '@/store/hooks';
import type { ChapterProgressProps } from './ChapterProgress';
import type { GroupWithProgress } from './progressStatuses';

/** How far the class is now. Nothing is saved for one that had not started, and still has not. */
type SaveOutcome = ProgressStatus | 'failed' | 'nothing to save';

export type SaveProgress = (status: ProgressStatus, group: GroupWithProgress) => Promise<SaveOutcome>;

const eventNames: Record<ProgressStatus, string> = {
  [chapterProgressStatus.NOT_STARTED]: 'Not Started',
  [chapterProgressStatus.CHECK_IN]: 'Check In',
  [chapterProgressStatus.CHECKOUT]: 'Checkout',
};

/** Tells the school how far a class is. The screens then show what the school has answered. */
export function useSaveProgress({ actionOrigin, chapterId, initialTab, syllabus }: ChapterProgressProps): SaveProgress {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  return async (status, group) => {
    const { id: studentGroupId, progressStatus: seen, tagIds } = group;
    if (status === chapterProgressStatus.NOT_STARTED && status === seen) return 'nothing to save';
    const step = { chapterId, studentGroupId, tagIds, status, seen };
    const saving = dispatch(saveSteps('chapterProgress', syllabus.id, [step]));
    const { collectionId } = syllabus;
    // Kept on the device whatever the school answers: the class is about to read the chapter.
    if (status === chapterProgressStatus.CHECK_IN) dispatch(pinChapter(chapterId, collectionId)).catch(logError);
    const chapter = getChapterDescriptionFromCollection(getState(), { chapterId, collectionId });
    EventLogger.logEvent(`Chapter Progress - ${eventNames[status]}`, {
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
    try {
      return readStatus(await saving, step);
    } catch {
      return 'failed';
    }
  };
}

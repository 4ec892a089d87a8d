import { useCallback } from 'react';
import { loadChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { getTeachersAnswersResource } from '@/data/selectors/chapterAnswers';
import { getSelectedIntervalChapterHighlightsResource } from '@/data/selectors/highlights/highlightResources';
import { useRefreshErrorNotice } from '@/kit/gates/useRefreshErrorNotice';
import { useResources } from '@/kit/gates/useResources';
import { useAppSelector } from '@/store/hooks';
import { useFreshAnswers } from '@/ui/answers/useFreshAnswers';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { ChapterBasicContent, type ChapterBasicContentProps } from './ChapterBasicContent';
import { usePracticeFacts } from './usePracticeFacts';

type ChapterBasicContentSceneProps = Omit<ChapterBasicContentProps, 'practice'>;

/** What a chapter of the older format holds. Nothing of it waits for what readers left there. */
export function ChapterBasicContentScene(props: ChapterBasicContentSceneProps) {
  const { chapter, syllabus, isPreviewing } = props;
  const { id, collectionId } = chapter;
  const practice = usePracticeFacts(chapter, syllabus?.id);
  const highlights = useAppSelector(getSelectedIntervalChapterHighlightsResource);
  const shared = useAppSelector((state) => (practice.canShare ? getTeachersAnswersResource(state, id) : null));
  useResources({ highlights, shared });
  useRefreshErrorNotice([highlights, shared]);
  useFreshAnswers(useCallback(() => loadChapterAnswers(id, collectionId), [id, collectionId]));
  return (
    <ChapterExerciseContext chapter={chapter} isPreviewing={isPreviewing} syllabus={syllabus}>
      {() => <ChapterBasicContent {...props} practice={practice} />}
    </ChapterExerciseContext>
  );
}

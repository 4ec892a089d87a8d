import { getTeachersAnswersResource } from '@/data/selectors/chapterAnswers';
import { getSelectedIntervalChapterHighlightsResource } from '@/data/selectors/highlights/highlightResources';
import { useRefreshErrorNotice } from '@/kit/gates/useRefreshErrorNotice';
import { useResources } from '@/kit/gates/useResources';
import { useAppSelector } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';
import { ChapterBasicContent, type ChapterBasicContentProps } from './ChapterBasicContent';
import { usePracticeFacts } from './usePracticeFacts';

type ChapterBasicContentSceneProps = Omit<ChapterBasicContentProps, 'practice'>;

/** What a chapter of the older format holds. It shows without waiting for answers and highlights. */
export function ChapterBasicContentScene(props: ChapterBasicContentSceneProps) {
  const { chapter, syllabus, isPreviewing } = props;
  const practice = usePracticeFacts(chapter, syllabus?.id);
  const highlights = useAppSelector(getSelectedIntervalChapterHighlightsResource);
  const shared = useAppSelector((state) => (practice.canShare ? getTeachersAnswersResource(state, chapter.id) : null));
  useResources({ shared });
  useRefreshErrorNotice([highlights, shared]);
  useWhatReadersWrote(chapter, syllabus?.id);
  return (
    <ChapterExerciseContext chapter={chapter} isPreviewing={isPreviewing} syllabus={syllabus}>
      {() => <ChapterBasicContent {...props} practice={practice} />}
    </ChapterExerciseContext>
  );
}

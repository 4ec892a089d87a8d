import { useEffect } from 'react';
import { fetchHelpedMes } from '@/actions/helpedMes';
import { logError } from '@/common/reports/log';
import { getReadersChapter, getReadersHighlightsResource } from '@/data/selectors/highlights/readersHighlights';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { useRefreshErrorNotice } from '@/kit/gates/useRefreshErrorNotice';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { IsEnglishContextProvider } from '@/ui/chapters/IsEnglishContext';
import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { ChapterHelp, type ChapterHelpProps } from './ChapterHelp';

interface ChapterHelpSceneProps extends Pick<ChapterHelpProps, 'selectedCardIndex' | 'exerciseId' | 'activityId'> {
  chapterId: string;
  /** The syllabus through which the chapter is reached. */
  syllabusId: string;
  navigator: ScreenNavigator;
}

/** The screen on which a chapter helps with one of its exercises. */
export const ChapterHelpScene = ({ chapterId, syllabusId, ...props }: ChapterHelpSceneProps) => (
  <ChapterOfSyllabus chapterId={chapterId} navigator={props.navigator} syllabusId={syllabusId}>
    {(chapter, syllabus) => <LoadedHelp {...props} chapter={chapter} syllabus={syllabus} />}
  </ChapterOfSyllabus>
);

type LoadedHelpProps = Omit<ChapterHelpSceneProps, 'chapterId' | 'syllabusId'> & {
  chapter: Chapter;
  syllabus: Syllabus;
};

function LoadedHelp({ chapter, syllabus, navigator, ...helping }: LoadedHelpProps) {
  const { activityId } = helping;
  const dispatch = useAppDispatch();
  const place = { chapterId: chapter.id, collectionId: chapter.collectionId, syllabusId: syllabus.id };
  const marked = useAppSelector((state) => getReadersChapter(state, place)) ?? chapter;
  const highlights = useAppSelector((state) => getReadersHighlightsResource(state, syllabus.id));
  const authors = useAppSelector(getAllTeachersAndCoordinatorsResource);
  useRefreshErrorNotice([highlights]);
  useWhatReadersWrote(chapter, syllabus.id);
  useEffect(() => {
    // A failure is only logged: a page then may not show all classmates whom it has helped.
    if (activityId) dispatch(fetchHelpedMes(activityId)).catch(logError);
  }, [activityId, dispatch]);
  return (
    <IsEnglishContextProvider subjectId={chapter.subject?.id}>
      <SegmentContextProvider fromSchoolYearSegmentId={chapter}>
        <FetchedBeside resources={{ authors }} />
        <ChapterExerciseContext chapter={chapter} isBeingAccessedFromChapterHelp syllabus={syllabus}>
          {() => <ChapterHelp {...helping} chapter={marked} onDismiss={() => navigator.pop()} syllabus={syllabus} />}
        </ChapterExerciseContext>
      </SegmentContextProvider>
    </IsEnglishContextProvider>
  );
}

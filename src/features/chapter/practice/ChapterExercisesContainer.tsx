import { useState } from 'react';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import type { ScreenNavigator } from '@/kit/navigation';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { useIsStudent } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { ChapterOfCollection, ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { useStoredChapter } from '../useStoredChapter';
import { ChapterExercises } from './ChapterExercises';

interface ChapterExercisesContainerProps {
  chapterId: string;
  /** Absent in continuing education and in previews. */
  syllabusId?: string;
  /**
   * Without a syllabus, this version of the chapter is shown. If it isn't loaded, the chapter comes from the continuing
   * education book.
   */
  versionId?: string;
  initialExerciseId: string;
  navigator: ScreenNavigator;
}

/** The screen with the questions of one chapter. A link may open it before the chapter is loaded. */
export const ChapterExercisesContainer = ({ syllabusId, ...place }: ChapterExercisesContainerProps) =>
  syllabusId ? (
    <ChapterOfSyllabus chapterId={place.chapterId} navigator={place.navigator} syllabusId={syllabusId}>
      {(chapter, syllabus) => <OpenedList {...place} chapter={chapter} syllabus={syllabus} />}
    </ChapterOfSyllabus>
  ) : (
    <ListWithoutSyllabus {...place} />
  );

function ListWithoutSyllabus(place: Omit<ChapterExercisesContainerProps, 'syllabusId'>) {
  const { chapterId, versionId, navigator } = place;
  const chapter = useStoredChapter({ chapterId, versionId });
  if (chapter) return <OpenedList {...place} chapter={chapter} />;
  return (
    <ChapterOfCollection chapterId={chapterId} collectionId={continuingEducationCollectionId} navigator={navigator}>
      {(loaded) => <OpenedList {...place} chapter={loaded} />}
    </ChapterOfCollection>
  );
}

type OpenedListProps = Omit<ChapterExercisesContainerProps, 'chapterId' | 'syllabusId'> & {
  chapter: Chapter;
  syllabus?: Syllabus;
};

/** Shows the exclusive questions if `initialExerciseId` is one of them; never to students, even if a link names one. */
function OpenedList(props: OpenedListProps) {
  const { chapter, syllabus, initialExerciseId, navigator } = props;
  const isStudent = useIsStudent();
  const [isExclusive] = useState(
    () => !isStudent && chapter.exclusiveExercises.some(({ id }) => id === initialExerciseId),
  );
  // Each question comes once, also if the chapter repeats it: from the second place the pager would jump to the first.
  const exercises = isExclusive ? chapter.exclusiveExercises : chapter.distinctExercises();
  if (exercises.length === 0) {
    return <EscapablePermanentErrorComponent buttonType="close" onEscape={() => navigator.pop()} />;
  }
  return (
    <SegmentContextProvider fromSchoolYearSegmentId={chapter}>
      <ChapterExerciseContext chapter={chapter} syllabus={syllabus}>
        {() => <ChapterExercises {...props} exercises={exercises} isExclusive={isExclusive} />}
      </ChapterExerciseContext>
    </SegmentContextProvider>
  );
}

import { SegmentPicker } from '@/kit/contexts/SegmentContext';
import { EscapableSpinner } from '@/kit/gates/EscapableSpinner';
import type { ScreenNavigator } from '@/kit/navigation';
import { useIsStudent } from '@/store/hooks';
import { ChapterExerciseContext } from '@/ui/chapters/ChapterExerciseContext';
import { IsEnglishContextProvider } from '@/ui/chapters/IsEnglishContext';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { ChapterLecture, type FirstPlaceInChapter } from './ChapterLecture';
import { EarlyYearsChapter } from './EarlyYearsChapter';
import { ReadersData } from './ReadersData';
import { type PlaceOfChapter, useOpenChapter } from './useOpenChapter';

interface ChapterLectureContainerProps extends PlaceOfChapter, FirstPlaceInChapter {
  isPreviewing?: boolean;
  navigator: ScreenNavigator;
}

/** The screen on which a chapter is read. */
export function ChapterLectureContainer(props: ChapterLectureContainerProps) {
  const { navigator, syllabusId, isPreviewing = false } = props;
  const { chapter, marked, syllabus } = useOpenChapter(props);
  const isStudent = useIsStudent();
  const close = () => navigator.pop();
  if (!chapter || !marked) return <EscapableSpinner buttonType="close" onEscape={close} />;
  return (
    <IsEnglishContextProvider subjectId={chapter.subject?.id}>
      <SegmentContextProvider fromSchoolYearSegmentId={chapter}>
        <ReadersData chapter={chapter} syllabusId={syllabusId} isPreviewing={isPreviewing} />
        <ChapterExerciseContext chapter={chapter} syllabus={syllabus} isPreviewing={isPreviewing}>
          {({ chapterHasCheckout }) => (
            <SegmentPicker InitialSegmentsChoice={EarlyYearsChapter} FinalSegmentsChoice={ChapterLecture}>
              {(Lecture) => (
                <Lecture
                  {...props}
                  canShowSolutions={!isStudent || chapterHasCheckout()}
                  chapter={marked}
                  isPreviewing={isPreviewing}
                  onClose={close}
                  syllabus={syllabus}
                />
              )}
            </SegmentPicker>
          )}
        </ChapterExerciseContext>
      </SegmentContextProvider>
    </IsEnglishContextProvider>
  );
}

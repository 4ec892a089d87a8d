import { useContext } from 'react';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { useFeature } from '@/store/hooks';
import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { ChapterLectureContainer } from '../reading/ChapterLectureContainer';
import { ChapterOverview } from './ChapterOverview';

interface ChapterOverviewSceneProps {
  navigator: ScreenNavigator;
  chapterId: string;
  /** The syllabus that plans the chapter. */
  syllabusId: string;
  initialTab?: string;
  /** The class from which the chapter was opened. */
  studentGroupId?: string | null;
  studentGroupTags?: TagData[];
  /**
   * From 1. Used only for chapters of small pupils. The app can't show their pages, which open on a computer alone, but
   * names the page in analytics events.
   */
  pageNumber?: number;
}

/** The screen that a chapter opens with. */
export const ChapterOverviewScene = ({ navigator, chapterId, syllabusId, ...props }: ChapterOverviewSceneProps) => (
  <ChapterOfSyllabus chapterId={chapterId} navigator={navigator} syllabusId={syllabusId}>
    {(chapter, syllabus) => (
      <SegmentContextProvider fromChapterAndCollectionIds={{ chapterId, collectionId: syllabus.collectionId }}>
        <OpenChapter {...props} chapter={chapter} navigator={navigator} syllabus={syllabus} />
      </SegmentContextProvider>
    )}
  </ChapterOfSyllabus>
);

type OpenChapterProps = Omit<ChapterOverviewSceneProps, 'chapterId' | 'syllabusId'> & {
  chapter: Chapter;
  syllabus: Syllabus;
};

function OpenChapter({ pageNumber = 1, ...props }: OpenChapterProps) {
  const isInitial = useContext(SegmentContext) === 'initial';
  const hasCover = useFeature('initial-segments/chapter-cover');
  if (!isInitial || hasCover) return <ChapterOverview {...props} />;
  const { chapter, navigator, syllabus } = props;
  return (
    <ChapterLectureContainer
      chapterId={chapter.id}
      navigator={navigator}
      selectedCardIndex={pageNumber - 1}
      syllabusId={syllabus.id}
      versionId={chapter.versionId}
    />
  );
}

import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import icon from '@/img/chapterCoverOutlineIcon.png';
import { ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import { extractAllVideos } from '@/model/chapters/extractAllVideos';
import { chapterSectionSpecialTypes } from '@/model/chapters/specialContents';
import { useAppSelector } from '@/store/hooks';
import { ChapterOutlineContainer } from '../../outline/ChapterOutlineContainer';
import { ChapterOutlineContextProvider } from '../../outline/ChapterOutlineContext';
import { CoverSection } from '../CoverSection';
import { ExerciseSectionContainer } from '../ExerciseSectionContainer';
import { openSupportText } from '../openSupportText';
import { SupportTextSection } from '../SupportTextSection';
import { VideoCardContainer } from '../videos/VideoCardContainer';
import { VideosCoverSection } from '../videos/VideosCoverSection';
import { ChapterOutlinePresenter } from './CoverOutline';
import type { CoverTabProps } from './CoverTab';
import { UpdateBanner } from './UpdateBanner';

export interface CoverContentProps extends CoverTabProps {
  /** Closes the banner about the chapter's update. Absent in previews, and once closed. */
  onUpdateBannerDismiss?(): void;
}

/** What a chapter holds: its pages under their objectives, exercises, videos and a support text. */
export function CoverContent({
  chapter,
  syllabus,
  isPreviewing,
  scrollableViewProps,
  onUpdateBannerDismiss,
}: CoverContentProps) {
  const user = useAppSelector((state) => state.user);
  const syllabusId = syllabus?.id;
  const videos = syllabus?.hideChapterVideos ? [] : extractAllVideos(chapter);
  return (
    <ScrollViewWithSVP scrollableViewProps={scrollableViewProps}>
      <View style={styles.column}>
        <View style={styles.section}>
          {onUpdateBannerDismiss && (
            <UpdateBanner chapter={chapter} onDismiss={onUpdateBannerDismiss} syllabus={syllabus} />
          )}
          <CoverSection illustrationSource={icon} title="Páginas do capítulo e seus objetivos de aprendizagem">
            <ChapterOutlineContextProvider isCover user={user}>
              <ChapterOutlineContainer
                Presenter={ChapterOutlinePresenter}
                chapter={chapter}
                chapterSpecialContentTypes={chapterSectionSpecialTypes}
                isPreviewing={isPreviewing}
                syllabusId={syllabusId}
              />
            </ChapterOutlineContextProvider>
          </CoverSection>
        </View>
        <ExerciseSectionContainer chapter={chapter} syllabusId={syllabusId} />
        {videos.length > 0 && (
          <View style={styles.section}>
            <VideosCoverSection
              videos={videos}
              renderVideo={(video) => <VideoCardContainer chapter={chapter} syllabusId={syllabusId} video={video} />}
            />
          </View>
        )}
        {!!chapter.supportTextUrl && (
          <View style={styles.section}>
            <SupportTextSection isStudent={user.isStudent()} onPress={() => openSupportText(chapter, syllabusId)} />
          </View>
        )}
      </View>
    </ScrollViewWithSVP>
  );
}

const styles = styleSheet.create({
  column: { alignItems: 'center', paddingBottom: 96 },
  section: { marginTop: 32, width: '90%' },
});

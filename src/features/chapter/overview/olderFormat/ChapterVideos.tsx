import type { ReactElement } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ButtonScrollableHorizontalFlatList } from '@/kit/lists/ButtonScrollableHorizontalFlatList';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterVideo } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { useFeature, useIsOnline } from '@/store/hooks';
import { VideoCardContainer } from '../videos/VideoCardContainer';
import { ContentSection } from './ContentSection';

interface ChapterVideosProps {
  chapter: Chapter;
  syllabus?: Syllabus;
  primaryColor: string;
}

/** The sections "Videoaulas" and "Videoaulas selecionadas" of a chapter. */
export function ChapterVideos({ chapter, syllabus, primaryColor }: ChapterVideosProps) {
  const isOnline = useIsOnline();
  const canSeeChosen = useFeature('curated-videos-section');
  const { videos, curatedVideos } = chapter;
  if (videos.length + curatedVideos.length === 0) return null;
  const drawVideo = (video: ChapterVideo) => (
    <VideoCardContainer key={video.id} useLegacy chapter={chapter} syllabusId={syllabus?.id} video={video} />
  );
  return (
    <>
      {!isOnline && (
        <View style={styles.notice} testID="test-message-off">
          <Text style={styles.noticeText}>
            Os vídeos não estão disponíveis em modo offline. Conecte-se à internet para acessá-los.
          </Text>
        </View>
      )}
      {videos.length > 0 && !syllabus?.hideChapterVideos && (
        <ContentSection
          iconName="play-circle-outline"
          primaryColor={primaryColor}
          testID="ChapterVideos"
          title="Videoaulas"
        >
          <View style={styles.list}>{videos.map(drawVideo)}</View>
        </ContentSection>
      )}
      {canSeeChosen && curatedVideos.length > 0 && (
        <ContentSection
          iconName="youtube"
          primaryColor={primaryColor}
          testID="ChapterCoverVideos"
          title="Videoaulas selecionadas"
        >
          <ChosenVideos drawVideo={drawVideo} videos={curatedVideos} />
        </ContentSection>
      )}
    </>
  );
}

/** The width of one video with the gap behind it, in points. */
const slotWidth = 332;

interface ChosenVideosProps {
  videos: readonly ChapterVideo[];
  drawVideo(video: ChapterVideo): ReactElement;
}

function ChosenVideos({ videos, drawVideo }: ChosenVideosProps) {
  if (!useIsBigScreen()) return <View style={styles.list}>{videos.map(drawVideo)}</View>;
  return (
    <ButtonScrollableHorizontalFlatList
      contentContainerStyle={styles.strip}
      data={videos}
      getItemLayout={(_, index) => ({ index, length: slotWidth, offset: slotWidth * index })}
      keyExtractor={({ id }) => id}
      keyboardShouldPersistTaps="always"
      renderItem={({ item }) => <View style={styles.slot}>{drawVideo(item)}</View>}
      showsHorizontalScrollIndicator={false}
    />
  );
}

const styles = styleSheet.create({
  notice: { backgroundColor: colors.BLUE, borderRadius: 3, marginBottom: 22, marginHorizontal: 15 },
  noticeText: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Regular',
    fontSize: 13,
    letterSpacing: -0.2,
    margin: 8,
    textAlign: 'center',
  },
  list: { gap: 16, marginTop: 16, paddingHorizontal: 16 },
  strip: { marginTop: 16, paddingLeft: 16 },
  slot: { paddingRight: 32, width: slotWidth },
});

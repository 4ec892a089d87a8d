import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useRef, useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import type { StudyPlanVideo } from '@/model/records/materials';
import { VideoRatingContainer } from '@/ui/ratings/VideoRatingContainer';
import { VideoLesson } from './VideoLesson';

interface RecommendedVideosProps {
  /** The video at the top when the screen opens. */
  recommended: StudyPlanVideo;
  /** All videos of the step, the recommended one among them. */
  videos: readonly StudyPlanVideo[];
  color: string;
  chapterId: string;
  syllabusId: string;
}

/** A video at the top, and all others below it: whichever is started moves up. */
export function RecommendedVideos({ recommended, videos, color, chapterId, syllabusId }: RecommendedVideosProps) {
  const [selected, select] = useState(recommended);
  const [hasStarted, setHasStarted] = useState(false);
  const list = useRef<FlatList<StudyPlanVideo>>(null);
  const others = videos.filter((video) => video !== selected);
  const start = (video: StudyPlanVideo) => {
    setHasStarted(true);
    select(video);
    list.current?.scrollToOffset({ offset: 0 });
  };
  return (
    <FlatList
      ref={list}
      contentContainerStyle={styles.content}
      data={others}
      // Each video plays in a web page that takes tens of megabytes: so only those in view, or close to it, are drawn.
      initialNumToRender={1}
      windowSize={3}
      keyExtractor={({ id }) => id}
      ListHeaderComponent={
        <View style={styles.column}>
          <View style={styles.heading}>
            <Text accessibilityRole="header" style={styles.title}>
              {selected.title}
            </Text>
            <View style={[styles.bar, { backgroundColor: color }]} />
          </View>
          <VideoLesson key={selected.id} onStart={start} startsByItself={hasStarted} video={selected} />
          <VideoRatingContainer chapterId={chapterId} syllabusId={syllabusId} videoId={selected.id} />
          {others.length > 0 && (
            <View style={styles.others}>
              <MaterialIcons color={colors.NEUTRAL_XXDARK} name="play-circle-outline" size={24} />
              <Text accessibilityRole="header" style={styles.othersTitle}>
                Outros vídeos para você se aprofundar
              </Text>
            </View>
          )}
        </View>
      }
      persistentScrollbar
      renderItem={({ item }) => (
        <View style={styles.column}>
          <VideoLesson onStart={start} showTitle video={item} />
        </View>
      )}
    />
  );
}

const styles = styleSheet.create({
  content: { paddingBottom: 40 },
  column: {
    alignSelf: 'center',
    maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH,
    paddingHorizontal: 16,
    width: '100%',
  },
  heading: { gap: 8, paddingVertical: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  bar: { height: 8, maxWidth: '100%', width: 168 },
  others: { alignItems: 'center', flexDirection: 'row', gap: 8, paddingVertical: 16 },
  othersTitle: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
});

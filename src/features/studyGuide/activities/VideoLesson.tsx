import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { VideoPage } from '@/kit/media/VideoPage';
import type { StudyPlanVideo } from '@/model/records/materials';
import { getVideoPage, tellOfStart } from './videoPages';

interface VideoLessonProps {
  video: StudyPlanVideo;
  onStart(video: StudyPlanVideo): void;
  startsByItself?: boolean;
  showTitle?: boolean;
}

/** A video in a step of the study plan, with its title and description. */
export function VideoLesson({ video, onStart, startsByItself = false, showTitle = false }: VideoLessonProps) {
  // The web page stays the same: another one would begin the video anew.
  const [page] = useState(() => getVideoPage(video, startsByItself));
  return (
    <View style={styles.lesson}>
      <VideoPage onMessage={(text) => text === 'play' && onStart(video)} page={page} script={tellOfStart} />
      {showTitle && !!video.title && <Text style={styles.title}>{video.title}</Text>}
      {!!video.description && <Text style={styles.description}>{video.description}</Text>}
    </View>
  );
}

const styles = styleSheet.create({
  lesson: { gap: 8, paddingBottom: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  description: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 22 },
});

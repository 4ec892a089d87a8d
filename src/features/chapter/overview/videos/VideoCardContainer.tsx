import { useEffect } from 'react';
import { warn } from '@/common/reports/log';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { getVimeoURL, isVimeoVideo, isYouTubeVideo } from '@/model/chapters/videoUtils';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterVideo } from '@/model/records/chapter';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useIsOnline } from '@/store/hooks';
import { LegacyVimeoVideoCard } from './LegacyVimeoVideoCard';
import { VideoCard } from './VideoCard';

interface VideoCardContainerProps {
  video: ChapterVideo;
  chapter: Chapter;
  syllabusId?: string;
  /** Whether a Vimeo video looks as in chapters of the older format. */
  useLegacy?: boolean;
}

/** A video of a chapter, which opens in the viewer. */
export function VideoCardContainer({ video, chapter, syllabusId, useLegacy = false }: VideoCardContainerProps) {
  const navigator = useNavigator();
  const isOnline = useIsOnline();
  const { color, secondaryColor } = chapter.subject ?? defaultSubjectColors;
  const isVimeo = isVimeoVideo(video);
  const isSupported = isVimeo || isYouTubeVideo(video);
  useEffect(() => {
    if (!isSupported) warn('provided video is not supported by VideoCardContainer');
  }, [isSupported]);
  if (!isSupported) return null;

  const source = isVimeo
    ? // `#t=0.1` shows the first frame until the video plays.
      { uri: `${getVimeoURL(video.links) ?? video.url}#t=0.1`, videoAuthor: '', videoSource: 'Vimeo' }
    : { uri: video.url, videoAuthor: video.author, videoSource: video.source };
  const card = {
    video,
    isOnline,
    onPress: () =>
      navigator.present({
        screen: 'CoverVideoViewer',
        props: {
          ...source,
          videoTitle: video.title,
          videoDescription: video.description,
          videoDuration: video.duration,
          videoId: video.id,
          chapter,
          syllabusId,
          primaryColor: color,
          secondaryColor: secondaryColor ?? color,
        },
      }),
  };
  return isVimeo && useLegacy ? <LegacyVimeoVideoCard {...card} primaryColor={color} /> : <VideoCard {...card} />;
}

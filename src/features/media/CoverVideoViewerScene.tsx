import { pick } from 'es-toolkit';
import { useEffect, useEffectEvent } from 'react';
import { requireRecord } from '@/common/invariant';
import { track } from '@/common/reports/track';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import type { Chapter } from '@/model/models/Chapter';
import { openComposer } from '@/platform/services/customerMessaging';
import { useIsOnline } from '@/store/hooks';
import { VideoRatingContainer } from '@/ui/ratings/VideoRatingContainer';
import { VideoViewer, type VideoViewerProps } from './VideoViewer';

type Shown = 'uri' | 'primaryColor' | 'secondaryColor' | 'videoAuthor' | 'videoDescription' | 'videoTitle';

interface CoverVideoViewerSceneProps extends Pick<VideoViewerProps, Shown> {
  navigator: ScreenNavigator;
  chapter: Pick<Chapter, 'id' | 'title' | 'versionId' | 'subject'>;
  syllabusId?: string | null;
  videoId: string;
  videoDuration?: string | number | null;
  videoSource?: string | null;
}

/** A video from the cover of a chapter. With a `syllabusId`, the video can be rated. */
export function CoverVideoViewerScene({ navigator, ...props }: CoverVideoViewerSceneProps) {
  const { syllabusId, videoId, uri, videoTitle } = props;
  const chapter = requireRecord(props.chapter, 'Expected the chapter of the video');
  const isOnline = useIsOnline();
  const onClose = useWayOut(() => navigator.pop());

  const getFacts = () => ({
    ...pick(props, ['syllabusId', 'videoAuthor', 'videoDuration', 'videoSource', 'videoTitle', 'videoId']),
    chapterId: chapter.id,
    chapterTitle: chapter.title,
    subjectId: chapter.subject?.id,
    subjectName: chapter.subject?.name,
    versionId: chapter.versionId,
    videoUri: uri,
  });
  const tellWatched = useEffectEvent((since: number) => {
    track('Chapter - View Cover Video', { ...getFacts(), Duration: Math.floor((Date.now() - since) / 1000) });
  });
  useEffect(() => {
    const since = Date.now();
    return () => tellWatched(since);
  }, []);

  return (
    <VideoViewer
      {...pick(props, ['uri', 'primaryColor', 'secondaryColor', 'videoAuthor', 'videoDescription', 'videoTitle'])}
      isOnline={isOnline}
      onClose={onClose}
      onReportVideoProblem={() =>
        openComposer(
          `Olá! Gostaria de sugerir uma melhoria ou comunicar um erro na videoaula "${videoTitle ?? ''}" do capítulo "${chapter.title}": `,
        )
      }
      videoRatingContainer={
        syllabusId && (
          <VideoRatingContainer
            {...{ syllabusId, videoId }}
            chapterId={chapter.id}
            onVideoRatingSaved={(rating) => track('Cover video rating - saved rating', { ...getFacts(), rating })}
          />
        )
      }
    />
  );
}
CoverVideoViewerScene.displayName = 'CoverVideoViewerScene';

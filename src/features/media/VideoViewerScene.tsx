import { RequestError } from '@/common/RequestError';
import { isTransientNetworkError } from '@/common/utils';
import { getEmbeddableVideoUri } from '@/common/videoAddresses';
import { getYoutubeVideoInChapterPageResourceSelector } from '@/data/selectors/chapters';
import { EscapableRetryComponent } from '@/kit/feedback/errorViews';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import { useAppSelector, useIsOnline } from '@/store/hooks';
import { VideoViewer, type VideoViewerProps } from './VideoViewer';

interface VideoViewerSceneProps extends Pick<VideoViewerProps, 'primaryColor' | 'secondaryColor'> {
  navigator: ScreenNavigator;
  uri?: string;
  /** In seconds. */
  startAt?: number;
  endAt?: number;
  /** HTML. */
  instruction?: string | null;
}

/** Whether the school does not know the video, or has sent something unreadable: asking again would change nothing. */
const isRefusal = (error: unknown) =>
  error instanceof RequestError ? error.status >= 400 && error.status < 500 : !isTransientNetworkError(error);

/** A video from a page of a chapter. Its title and channel come from the school; it can do without them. */
export function VideoViewerScene({ navigator, uri = '', startAt, endAt, instruction, ...look }: VideoViewerSceneProps) {
  const isOnline = useIsOnline();
  const pageData = useAppSelector(getYoutubeVideoInChapterPageResourceSelector(uri));
  const onClose = useWayOut(() => navigator.pop());
  const draw = () => (
    <VideoViewer
      {...look}
      uri={uri}
      isOnline={isOnline}
      onClose={onClose}
      videoTitle={pageData.data?.title}
      videoAuthor={pageData.data?.channelTitle}
      videoInstruction={instruction}
      videoStartAt={startAt}
      videoEndAt={endAt}
    />
  );
  // Without a web address no video can play, and the school isn't asked for a title.
  if (!getEmbeddableVideoUri(uri)) return draw();
  return (
    <ResourceDependency
      leave="close"
      onLeave={onClose}
      renderError={({ requestRetry }) =>
        requestRetry && !isRefusal(pageData.lastFetchError) ? (
          <EscapableRetryComponent buttonType="close" onEscape={onClose} performRetry={requestRetry} />
        ) : (
          draw()
        )
      }
      resources={{ pageData }}
    >
      {draw}
    </ResourceDependency>
  );
}
VideoViewerScene.displayName = 'VideoViewerScene';

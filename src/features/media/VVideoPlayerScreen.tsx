import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { track } from '@/common/reports/track';
import { styleSheet } from '@/common/styles/styleSheet';
import { areResourcesReadyToUse } from '@/data/resources/resourceStatus';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import type { ChapterVideo } from '@/model/records/chapter';
import { coverStatusBar } from '@/platform/systemBars';
import { useAppSelector } from '@/store/hooks';
import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';
import { VVideoPlayer } from './VVideoPlayer';

interface VVideoPlayerScreenProps {
  navigator: ScreenNavigator;
  chapterId: string;
  videoId: string;
  syllabusId?: string;
  versionId?: string;
}

/** A video comes as a stream, which adapts to the connection, and as a file, which plays where the stream doesn't. */
function getAddresses({ url, links }: Partial<Pick<ChapterVideo, 'url' | 'links'>>) {
  const find = (isStream: boolean) => links?.find(({ name }) => (name === 'hls') === isStream)?.url;
  return { uri: find(true) ?? url, fallbackUri: find(false) ?? url };
}

/**
 * Plays a chapter's video from a link. It loads the chapter itself: the chapter's own screen lies below, where nobody
 * would see how far the loading is, or that it has failed.
 */
export function VVideoPlayerScreen({ navigator, chapterId, videoId, syllabusId, versionId }: VVideoPlayerScreenProps) {
  const syllabus = useAppSelector((state) => (syllabusId ? getSyllabusResourceSelector(syllabusId)(state) : null));
  const collectionId = syllabus?.data?.collectionId;
  const chapter = useAppSelector((state) =>
    getChapterFromVersionOrCollection(state, { chapterId, versionId, collectionId }),
  );
  const video = chapter?.videos.find(({ id }) => id === videoId);
  const close = useWayOut(() => navigator.dismiss());
  useEffect(() => coverStatusBar(), []);

  const isLogged = useRef(false);
  useEffect(() => {
    if (isLogged.current || (syllabus && !areResourcesReadyToUse([syllabus]))) return;
    isLogged.current = true;
    const facts = {
      'Chapter Title': chapter?.title,
      Subject: chapter?.subject?.name,
      Syllabus: syllabus?.data?.title ?? 'Não associado',
      Video: `${videoId} - ${video?.title ?? ''}`,
    };
    track('Chapter - View Video', facts);
  });

  if (!chapter && syllabusId) {
    return (
      <View style={styles.loading} testID="chapter-loading-spinner">
        <ChapterOfSyllabus chapterId={chapterId} navigator={navigator} syllabusId={syllabusId}>
          {() => null}
        </ChapterOfSyllabus>
      </View>
    );
  }
  const addresses = video && getAddresses(video);
  if (!addresses?.uri && !addresses?.fallbackUri) {
    return <EscapablePermanentErrorComponent buttonType="close" onEscape={close} />;
  }
  return <VVideoPlayer {...addresses} title={video?.title} onClose={close} />;
}
VVideoPlayerScreen.displayName = 'VVideoPlayerScreen';

const styles = styleSheet.create({ loading: { flex: 1 } });

import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { areResourcesReadyToUse } from '@/data/resources/resourceStatus';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import type { ChapterVideo } from '@/model/records/chapter';
import { coverStatusBar } from '@/platform/systemBars';
import { useAppSelector } from '@/store/hooks';
import { EscapablePermanentErrorComponent } from '@/ui/feedback/errorViews';
import { Spinner } from '@/ui/feedback/Spinner';
import { EscapableView } from '@/ui/headers/EscapableView';
import type { ScreenNavigator } from '@/ui/navigation';
import { useWayOut } from '@/ui/useWayOut';
import { VVideoPlayer } from './VVideoPlayer';

interface VVideoPlayerScreenProps {
  navigator: ScreenNavigator;
  chapterId: string;
  videoId: string;
  syllabusId?: string;
  versionId?: string;
}

/** The stream adapts to the line; the file plays where the stream doesn't. */
function getAddresses({ url, links }: Partial<Pick<ChapterVideo, 'url' | 'links'>>) {
  const find = (isStream: boolean) => links?.find(({ name }) => (name === 'hls') === isStream)?.url;
  return { uri: find(true) ?? url, fallbackUri: find(false) ?? url };
}

/** The video of a link. Its chapter is loaded by the screen below. */
export function VVideoPlayerScreen({ navigator, chapterId, videoId, syllabusId, versionId }: VVideoPlayerScreenProps) {
  const syllabus = useAppSelector((state) =>
    syllabusId ? getSyllabusWithSubjectsResourceSelector(syllabusId)(state) : null,
  );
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

  if (!chapter) {
    return (
      <View style={styles.screen}>
        <EscapableView
          buttonType="close"
          buttonColor={colors.NEUTRAL_LIGHTEST}
          backgroundColor={colors.TRANSPARENT}
          onEscape={close}
        >
          <Spinner style={styles.spinner} testID="chapter-loading-spinner" />
        </EscapableView>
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

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_DARKEST, flex: 1 },
  spinner: { backgroundColor: colors.TRANSPARENT },
});

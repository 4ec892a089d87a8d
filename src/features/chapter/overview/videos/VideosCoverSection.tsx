import { Fragment, type ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { isChromebook } from '@/common/styles/screenUtils';
import icon from '@/img/chapterCoverVideoLecturesIcon.png';
import type { ChapterVideo } from '@/model/records/chapter';
import { CoverSection } from '../CoverSection';

interface VideosCoverSectionProps {
  videos: readonly ChapterVideo[];
  renderVideo(video: ChapterVideo): ReactNode;
}

/** The videos of a chapter: side by side on Chromebooks, elsewhere below each other. */
export function VideosCoverSection({ videos, renderVideo }: VideosCoverSectionProps) {
  const cards = videos.map((video) => <Fragment key={video.id}>{renderVideo(video)}</Fragment>);
  return (
    <CoverSection illustrationSource={icon} title="Videoaulas para ver na classe ou em casa">
      {isChromebook() ? (
        <ScrollView horizontal contentContainerStyle={{ gap: 16 }} showsHorizontalScrollIndicator={false}>
          {cards}
        </ScrollView>
      ) : (
        <View style={{ gap: 24 }}>{cards}</View>
      )}
    </CoverSection>
  );
}

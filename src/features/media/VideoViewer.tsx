import { type ReactNode, useState } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getEmbeddableVideoUri } from '@/common/videoAddresses';
import offlineIcon from '@/img/icOffline.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ReportProblemButton } from '@/kit/buttons/ReportProblemButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { VideoPage } from '@/kit/media/VideoPage';
import { Platform } from '@/platform/Platform';

export interface VideoViewerProps {
  uri?: string | null;
  /** In seconds. */
  videoStartAt?: number;
  videoEndAt?: number;
  videoTitle?: string | null;
  videoAuthor?: string | null;
  videoDescription?: string | null;
  /** HTML. */
  videoInstruction?: string | null;
  videoRatingContainer?: ReactNode;
  primaryColor: string;
  secondaryColor: string;
  isOnline: boolean;
  onClose?(): void;
  onReportVideoProblem?(): void;
}

/** A video in the web page of its host, such as YouTube, with its title, channel and description. */
export function VideoViewer(props: VideoViewerProps) {
  const { isOnline, onClose, onReportVideoProblem, primaryColor } = props;
  // A video that has begun plays on when the connection breaks.
  const [hasBegun, setBegun] = useState(isOnline);
  if (isOnline && !hasBegun) setBegun(true);
  return (
    <View style={styles.screen}>
      <ToolbarHeader
        align={Platform.OS === 'ios' ? 'center' : 'flex-start'}
        bgColor={primaryColor}
        leftIcon={onClose && <CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
        rightIcon={onReportVideoProblem && <ReportProblemButton onPress={onReportVideoProblem} />}
      >
        <Text style={styles.heading}>Vídeo</Text>
      </ToolbarHeader>
      {hasBegun ? <VideoWithTexts {...props} /> : <Offline />}
    </View>
  );
}

const Offline = () => (
  <View style={styles.offline}>
    <Image source={offlineIcon} />
    <Text style={styles.offlineTitle}>Conecte-se à internet</Text>
    <Text style={styles.offlineText}>Você parece estar offline</Text>
  </View>
);

function VideoWithTexts(props: VideoViewerProps) {
  const { uri, videoStartAt, videoEndAt, videoTitle, videoAuthor, videoDescription, videoInstruction } = props;
  const isBig = useIsBigScreen();
  const beside = isBig ? null : styles.inset;
  const address = getEmbeddableVideoUri(uri ?? '', videoStartAt, videoEndAt);
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
      <View style={[styles.column, isBig && styles.inset]}>
        {!!videoTitle && (
          <View style={[styles.titleBlock, beside]}>
            <Text style={[styles.title, isBig && styles.bigTitle]}>{videoTitle}</Text>
            <View style={[styles.bar, { backgroundColor: props.secondaryColor }]} />
          </View>
        )}
        {!!videoInstruction && <HtmlRenderer html={videoInstruction} htmlStyles={instructionStyles} />}
        <VideoPage page={address ? { address } : null} />
        {!!videoAuthor && (
          <Text style={[styles.author, isBig && styles.bigAuthor, beside]}>
            <Text style={styles.bold}>Canal: </Text>
            {videoAuthor}
          </Text>
        )}
        {!!videoDescription && <Text style={[styles.description, beside]}>{videoDescription}</Text>}
        {props.videoRatingContainer}
      </View>
    </ScrollView>
  );
}

const instructionStyles = {
  p: {
    color: colors.NEUTRAL_DARK,
    fontFamily: 'Lato',
    fontSize: 18,
    lineHeight: 30,
    marginBottom: 16,
    paddingLeft: 20,
  },
};

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  heading: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 17, textAlign: 'center' },
  offline: { alignItems: 'center', flex: 1, justifyContent: 'center', padding: 16 },
  offlineTitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24, marginTop: 16 },
  offlineText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, marginTop: 8 },
  content: { alignItems: 'center', paddingBottom: 30 },
  column: { maxWidth: layoutConstants.NEW_CHAPTER_CONTENT_MIN_WIDTH, width: '100%' },
  inset: { paddingHorizontal: 16 },
  titleBlock: { marginVertical: 30 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato', fontSize: 24, fontWeight: '900' },
  bigTitle: { fontSize: 32 },
  bar: { height: 4, marginTop: 8, width: 50 },
  author: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, marginTop: 16 },
  bigAuthor: { fontSize: 18 },
  bold: { fontFamily: 'Lato-Bold' },
  description: { color: colors.NEUTRAL_XXDARK, fontFamily: 'DroidSerif', fontSize: 18, marginTop: 16 },
});

import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useContext } from 'react';
import { Image, Text, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import { NavigatorContext } from '../contexts/NavigatorContext';
import { HtmlRenderer } from '../html/HtmlRenderer';
import { NativeTouchable } from '../touch/NativeTouchable';
import { getDurationText } from './getDurationText';
import { getSpokenName } from './getSpokenName';

interface VideoRenderProps {
  videoUri: string;
  thumbnail?: { uri: string } | null;
  duration?: string | number | null;
  channelTitle?: string | null;
  /** HTML. */
  instruction?: string | null;
  /** In seconds. */
  startAt?: number;
  endAt?: number;
  primaryColor: string;
  secondaryColor: string;
  /** Drawn small, in the preview of a chapter's page. */
  isPreview?: boolean;
  scale?: number;
}

/** A still picture of a video. A press on it opens the video. */
export const VideoRender = memo(function VideoRender({ thumbnail, isPreview, scale = 1, ...video }: VideoRenderProps) {
  const navigator = useContext(NavigatorContext);
  const { videoUri: uri, primaryColor, secondaryColor, startAt, endAt, instruction, duration, channelTitle } = video;
  const open = () =>
    navigator?.present({
      screen: 'VideoViewer',
      props: { uri, primaryColor, secondaryColor, startAt, endAt, instruction },
    });
  const length = getDurationText(duration);
  const styles = sheet.get(scale);
  return (
    <NativeTouchable
      onPress={open}
      accessibilityRole="button"
      accessibilityLabel={getSpokenName(['Vídeo', getPlainText(instruction), channelTitle, duration && length])}
      accessibilityHint="Abrir vídeo"
      testID="show-video"
    >
      <View style={isPreview ? fixed.preview : fixed.whole}>
        {!!instruction && (
          <View style={styles.instruction}>
            <HtmlRenderer html={instruction} htmlStyles={instructionStyles(scale)} scale={scale} />
          </View>
        )}
        <View style={[fixed.picture, !isPreview && fixed.large]}>
          {!!thumbnail && <Image source={thumbnail} style={styleSheet.absoluteFill} resizeMode="cover" />}
          <LinearGradient colors={[colors.TRANSPARENT, colors.NEUTRAL_DARKEST]} style={fixed.gradient}>
            <MaterialIcons name="play-circle-outline" size={50} color={colors.NEUTRAL_LIGHTEST} />
          </LinearGradient>
          <View style={fixed.bottom}>
            <Text numberOfLines={1} style={styles.channel}>
              {channelTitle}
            </Text>
            <Text style={styles.duration}>{length}</Text>
          </View>
        </View>
      </View>
    </NativeTouchable>
  );
});
VideoRender.displayName = 'VideoRender';

const fixed = styleSheet.create({
  whole: { width: '100%' },
  preview: { height: 170, width: 270 },
  picture: { backgroundColor: colors.NEUTRAL_DARKEST, flexGrow: 1 },
  large: { height: 400 },
  gradient: { alignItems: 'center', flex: 1, justifyContent: 'center' },
  bottom: {
    alignItems: 'flex-end',
    bottom: 0,
    flexDirection: 'row',
    justifyContent: 'space-between',
    left: 0,
    position: 'absolute',
    right: 0,
  },
});

const instructionStyles = ScalableHtmlStyles({
  p: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato', fontSize: 18, lineHeight: 30, marginBottom: 0, paddingLeft: 20 },
});

const sheet = ScalableStyleSheet.create({
  instruction: { paddingHorizontal: 20 },
  channel: {
    color: colors.NEUTRAL_DARK,
    flexShrink: 1,
    fontFamily: 'DroidSerif',
    fontSize: 14,
    letterSpacing: -0.4,
    paddingBottom: 12,
    paddingLeft: 20,
    width: 200,
  },
  duration: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    letterSpacing: -0.4,
    paddingBottom: 12,
    paddingRight: 20,
  },
});

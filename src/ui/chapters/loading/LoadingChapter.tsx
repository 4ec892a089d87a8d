import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { ProgressCircle } from '@/kit/feedback/ProgressCircle';
import { getTopPadding } from '@/kit/headers/getTopPadding';

interface LoadingChapterProps {
  backgroundImage?: string | null;
  /** The chapter's place in the plan; 0 when it has none. */
  chapterNumber?: number | null;
  chapterTitle: string;
  onBackPress: () => void;
  /** From 0 to 1. */
  progress?: number;
  /** Shown where there is no title of a syllabus. */
  subjectName?: string;
  syllabusTitle?: string;
}

/** Stands in for a chapter while that is on its way to the device. */
export function LoadingChapter({
  backgroundImage,
  chapterNumber,
  chapterTitle,
  onBackPress,
  progress = 0,
  subjectName,
  syllabusTitle,
}: LoadingChapterProps) {
  const info = `${syllabusTitle || subjectName || ''}${chapterNumber ? ` • Cap. ${chapterNumber}` : ''}`;
  return (
    <View style={styles.screen}>
      {!!backgroundImage && (
        <Image
          blurRadius={15}
          resizeMode="cover"
          source={{ uri: backgroundImage }}
          style={[styleSheet.absoluteFill, styles.background]}
        />
      )}
      <View style={styles.content}>
        {!!info && <Text style={[styles.text, styles.info]}>{info}</Text>}
        <Text numberOfLines={7} style={[styles.text, styles.title]}>
          {chapterTitle}
        </Text>
        <ProgressCircle
          color={colors.BRAND_GREEN}
          containerStyle={styles.circle}
          progress={progress}
          size={76}
          thickness={4}
          unfilledColor={colors.NEUTRAL_XXDARK}
        >
          <Text maxFontSizeMultiplier={1.3} style={styles.text}>{`${Math.round(100 * progress)}%`}</Text>
        </ProgressCircle>
      </View>
      <View style={[styles.back, { top: 7 + getTopPadding() }]}>
        <BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBackPress} size={22} testID="back-button" />
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_DARKEST,
    height: '100%',
    justifyContent: 'center',
    width: '100%',
  },
  background: { opacity: 0.8 },
  content: { alignItems: 'center', marginHorizontal: 24, maxWidth: 600 },
  text: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    lineHeight: 22,
    textAlign: 'center',
  },
  info: { marginBottom: 40 },
  title: { fontSize: 24, lineHeight: 26, marginBottom: 40 },
  circle: { backgroundColor: colors.TRANSPARENT, flexBasis: 76, flexGrow: 0, padding: 0, width: 76 },
  back: { left: 9, position: 'absolute' },
});

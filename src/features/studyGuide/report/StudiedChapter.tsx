/*
 * Draws one row of the report: the syllabus, the chapter, and a line with participation and
 * performance. Both names come out of the single title of the chapter. Each figure takes the
 * colour of its own level, so the two can differ within one line.
 */
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { getSyllabusAndChapterNames } from '@/model/studyGuide/activityTitle';
import type { RatedChapter } from '@/model/studyGuide/joinWeek';
import { getLevelColor } from '@/model/studyGuide/levelInfo';
import { formatShare } from './formatShare';

/** How a student did in one chapter. */
export function StudiedChapter({ chapter }: { chapter: RatedChapter }) {
  const isBig = useIsBigScreen();
  const { syllabusName, chapterName } = getSyllabusAndChapterNames(chapter.title);
  // Returns a Text to be nested in the line of metrics. It sets only the colour and inherits font
  // and size from the line, so it grows along with it on a big screen. A missing share becomes
  // three dashes.
  const draw = (share: number | null | undefined, level: string | null | undefined) => (
    <Text style={{ color: getLevelColor(level) }}>{formatShare(share) ?? '---'}</Text>
  );
  return (
    <View style={styles.row}>
      <Text style={[styles.syllabus, isBig && styles.big]}>{syllabusName}</Text>
      <Text style={[styles.chapter, isBig && styles.big]}>{chapterName}</Text>
      <Text style={[styles.metrics, isBig && styles.bigMetrics]}>
        {'Participação: '}
        {draw(chapter.deliveryRate, chapter.deliveryRateLevel)}
        {' | Desempenho: '}
        {draw(chapter.gradeAverage, chapter.gradeLevel)}
      </Text>
    </View>
  );
}

/**
 * On a big screen each size grows by 2: the names from 14 to 16, the metrics from 12 to 14.
 */
const styles = styleSheet.create({
  row: { gap: 4, paddingVertical: 12 },
  syllabus: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
  chapter: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Italic', fontSize: 14 },
  metrics: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 12, textTransform: 'uppercase' },
  big: { fontSize: 16 },
  bigMetrics: { fontSize: 14 },
});

/*
 * Puts the report of a week together from two metrics and the list of its chapters. The metrics,
 * the notice and the title are handed to the list as its header, so all of it scrolls as one.
 * Without an earlier report both metrics receive no earlier figure, and MetricsBox says that there
 * are no data. A week too poor for a plan gets a notice, but its chapters are listed all the same.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import type { StudyGuideReport } from '@/model/records/materials';
import type { ShownWeek } from '@/model/studyGuide/joinWeek';
import { ChaptersByLevel } from './ChaptersByLevel';
import { MetricsBox } from './MetricsBox';

interface WeekReportProps {
  /**
   * Gives the current figures and the chapters, and its isPossibleToCreateStudyPlan decides
   * whether the notice is shown.
   */
  week: ShownWeek;
  /** The last week before this one of which there is a report, however long ago. */
  previousWeek?: StudyGuideReport;
  /** Left free below the last chapter. */
  bottomRoom: number;
}

/** How a week went, in a list that can be scrolled: it needs no scroll view around it. */
export function WeekReport({ week, previousWeek, bottomRoom }: WeekReportProps) {
  // Adds only a margin at the sides. The boxes and rows inside ask for the screen size themselves.
  const isBig = useIsBigScreen();
  return (
    <CenteredGrid style={[styles.report, isBig && styles.bigReport]}>
      <ChaptersByLevel
        chaptersByLevel={week.chaptersByLevel}
        bottomRoom={bottomRoom}
        header={
          <View style={styles.header}>
            <View style={styles.metrics}>
              <MetricsBox
                icon="calendar-check"
                metric="Participação"
                now={week.weeklyDeliveryRate}
                before={previousWeek?.weeklyDeliveryRate}
              />
              <View style={styles.separator} />
              <MetricsBox
                icon="pencil"
                metric="Desempenho"
                now={week.weeklyGradeAverage}
                before={previousWeek?.weeklyGradeAverage}
              />
            </View>
            {!week.isPossibleToCreateStudyPlan && <NotEnoughData />}
            <Text accessibilityRole="header" style={styles.title}>
              Resumo dos capítulos estudados
            </Text>
          </View>
        }
      />
    </CenteredGrid>
  );
}

/**
 * Part of the scrolled header, between the metrics and the title of the chapters. It only informs:
 * the button for making a plan is not drawn here.
 */
const NotEnoughData = () => (
  <View style={styles.notice}>
    <MaterialCommunityIcons color={StudyGuideColors.PINK} name="alert" size={24} />
    <Text style={styles.noticeText}>
      Não há dados de desempenho nessa semana para gerar o plano de estudos. Verifique outros períodos.
    </Text>
  </View>
);

/**
 * The report takes the full height, which the list needs in order to scroll within it. The
 * separator has a width but no height, because a row stretches its children to the height of the
 * tallest. The text of the notice has flex 1, so it wraps beside the icon and does not run past
 * the edge.
 */
const styles = styleSheet.create({
  report: { flex: 1 },
  bigReport: { marginHorizontal: 16 },
  header: { gap: 24, paddingVertical: 16 },
  metrics: { flexDirection: 'row' },
  separator: { backgroundColor: colors.NEUTRAL_XDARK, width: 1 },
  notice: { alignItems: 'center', flexDirection: 'row', gap: 12 },
  noticeText: { color: colors.NEUTRAL_LIGHTEST, flex: 1, fontFamily: 'Lato-Italic', fontSize: 14 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
});

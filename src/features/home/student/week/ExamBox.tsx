import { Image, Text, View } from 'react-native';
import { getLegibleDeadline, getLegibleStartDate } from '@/common/dateUtils';
import { colors, hexToRGBA } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import examIcon from '@/img/examsIcon.png';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { canAccessActivityAfterDeadline } from '@/model/activities/access';
import { shouldExamCardNotBeInteractable } from '@/model/activities/cardPress';
import type { StudentActivityStatus } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import type { BoxProps } from './ActivityBox';

type Dates = Pick<Activity, 'startDate' | 'endDate'>;
interface ExamTexts {
  status: string | ((dates: Dates) => string | null);
  action?: string;
}

const untilEnd = ({ endDate }: Dates) => endDate && getLegibleDeadline(endDate);

const texts: Record<StudentActivityStatus, ExamTexts> = {
  scheduled: { status: ({ startDate }) => startDate && getLegibleStartDate(startDate) },
  'open-not-delivered': { status: untilEnd, action: 'Fazer' },
  'open-in-progress': { status: untilEnd, action: 'Fazer' },
  'open-delivered': { status: 'Entregue' },
  'closed-not-delivered': { status: 'Não foi entregue', action: 'Abrir Relatório' },
  'closed-delivered-not-graded': { status: 'Entregue', action: 'Abrir Relatório' },
  'closed-delivered-graded': { status: 'Corrigida', action: 'Abrir Relatório' },
};

export function ExamBox({ activity, status, syllabus, onPress }: BoxProps) {
  const { activityStatusForStudent, isClosedForStudent } = status;
  const isInert = shouldExamCardNotBeInteractable({
    ...status,
    canAccessActivityAfterDeadline: canAccessActivityAfterDeadline(activity),
  });
  const { status: statusText, action } = texts[activityStatusForStudent];
  const syllabusColor = getSyllabusColor(syllabus);
  const color = { color: syllabusColor };
  const hasLargeLetters = useHasLargeLetters();
  return (
    <NativeTouchable accessibilityRole="button" disabled={isInert} onPress={onPress}>
      <View
        style={[
          styles.box,
          hasLargeLetters && styles.stacked,
          { borderColor: syllabusColor },
          isClosedForStudent && [styles.closed, { backgroundColor: hexToRGBA(syllabusColor, 0.2) }],
        ]}
        testID="exam-box"
      >
        <View style={hasLargeLetters ? styles.above : styles.main}>
          <Text style={[styles.kind, color]}>Prova On-line</Text>
          <Text numberOfLines={1} style={[styles.subject, color]}>
            {syllabus.title}
          </Text>
          <Text style={styles.status}>{typeof statusText === 'string' ? statusText : statusText(activity)}</Text>
        </View>
        <View style={[styles.end, hasLargeLetters && styles.below]}>
          <Image source={examIcon} />
          {!isInert && action && <Text style={[styles.action, color]}>{action}</Text>}
        </View>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderLeftWidth: 5,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 8,
    minHeight: 96,
    marginBottom: 8,
    padding: 12,
    paddingLeft: 8,
  },
  stacked: { alignItems: 'stretch', flexDirection: 'column' },
  above: { gap: 4 },
  below: { alignSelf: 'flex-end', maxWidth: '100%' },
  closed: { borderBottomWidth: 0, borderRightWidth: 0, borderTopWidth: 0 },
  main: { flex: 1, gap: 4 },
  end: { alignItems: 'center', gap: 4, maxWidth: 130 },
  kind: { fontFamily: 'Lato-Bold', fontSize: 14, textTransform: 'uppercase' },
  subject: { fontFamily: 'Lato-Regular', fontSize: 14, textTransform: 'uppercase' },
  status: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
  action: { fontFamily: 'Lato-Bold', fontSize: 14, textAlign: 'center', textTransform: 'uppercase' },
});

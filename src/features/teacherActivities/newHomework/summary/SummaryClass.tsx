import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getAssigneesLabel } from '@/model/activities/assignees';
import type { StudentGroupSchedule } from '@/model/records/activity';
import { DateRangeIndicator } from '@/ui/activities/DateRangeIndicator';

interface SummaryClassProps {
  name: string;
  /** Only where the teacher's classes come from several units. */
  schoolUnit?: string | null;
  schedule: StudentGroupSchedule;
  hasDates: boolean;
}

/** When a class gets the homework, and which of its students. */
export const SummaryClass = ({ name, schoolUnit, schedule, hasDates }: SummaryClassProps) => (
  <View style={styles.row}>
    <Text style={styles.name}>{name}</Text>
    {!!schoolUnit && <Text style={styles.text}>{schoolUnit}</Text>}
    {hasDates && (
      <DateRangeIndicator
        alwaysShowBothDates
        endDate={schedule.endDate}
        showWeekday
        startDate={schedule.startDate}
        textStyle={styles.text}
      />
    )}
    <Text style={styles.text}>{getAssigneesLabel(schedule)}</Text>
  </View>
);

const styles = styleSheet.create({
  row: { gap: 4, paddingVertical: 12 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});

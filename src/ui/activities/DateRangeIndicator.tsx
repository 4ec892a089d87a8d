import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { currentYear } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import { styleSheet } from '@/common/styles/styleSheet';

interface DateRangeIndicatorProps {
  startDate?: Date | null;
  endDate?: Date | null;
  showWeekday?: boolean;
  /** Also when both are the same day. */
  alwaysShowBothDates?: boolean;
  textStyle?: StyleProp<TextStyle>;
}

function getDayText(date: Date | null | undefined, showWeekday: boolean) {
  if (!date) return '';
  const isThisYear = date.getFullYear() === currentYear();
  return dayjs(date).format(`${showWeekday ? 'ddd, ' : ''}D MMM${isThisYear ? '' : ' YYYY'}`);
}

/** "5 mar → 12 mar". */
export function DateRangeIndicator({
  startDate,
  endDate,
  showWeekday = false,
  alwaysShowBothDates = false,
  textStyle,
}: DateRangeIndicatorProps) {
  const start = getDayText(startDate, showWeekday);
  const end = getDayText(endDate, showWeekday);
  return (
    <View style={styles.row}>
      {(alwaysShowBothDates || start !== end) && (
        <>
          <Text style={[styles.date, textStyle]} testID="date-range-start">
            {start}
          </Text>
          <MaterialCommunityIcons name="arrow-right" style={[textStyle, styles.arrow]} testID="date-range-arrow" />
        </>
      )}
      <Text style={[styles.date, textStyle]} testID="date-range-end">
        {end}
      </Text>
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  date: { flexShrink: 1 },
  arrow: { marginHorizontal: 5, marginTop: 1.5 },
});

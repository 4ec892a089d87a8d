import { memo, type Ref } from 'react';
import { Text, View, type ViewInstance } from 'react-native';
import { dateString, now } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import { capitalize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { countActivities, type DayActivities } from '@/model/home/week';
import type { Activity } from '@/model/records/activity';
import { ActivityBox } from './ActivityBox';
import { StudentWeekEmptyView } from './StudentWeekEmptyView';

interface AgendaProps {
  onActivityPress: (activity: Activity) => void;
  /** Receives the block of today. */
  todayRef?: Ref<ViewInstance>;
}

interface WeekActivitiesProps extends AgendaProps {
  week: DayActivities[];
  /** The end of the text that an empty week shows, such as "para esta semana". */
  qualifier: string;
}

export function WeekActivities({ week, qualifier, ...agenda }: WeekActivitiesProps) {
  if (countActivities(week) === 0) return <StudentWeekEmptyView qualifier={qualifier} />;
  return week.map((day) => <ActivitiesAgenda key={day.day} {...day} {...agenda} />);
}

/** The block of one day. */
const ActivitiesAgenda = memo(function ActivitiesAgenda({
  day,
  activities,
  onActivityPress,
  todayRef,
}: DayActivities & AgendaProps) {
  const date = dayjs(day, 'YYYY/MM/DD');
  const today = dateString(now());
  const inThePast = day < today;
  return (
    <View ref={day === today ? todayRef : undefined} style={styles.day}>
      <Text style={[styles.weekday, inThePast && styles.pastWeekday]}>{capitalize(date.format('dddd'))}</Text>
      <Text style={styles.date}>{`${date.format('DD')} ${capitalize(date.format('MMM'))}`}</Text>
      {activities.map((activity) => (
        <ActivityBox key={activity.id} activity={activity} inThePast={inThePast} onPress={onActivityPress} />
      ))}
      {activities.length === 0 && <EmptyBox inThePast={inThePast} />}
    </View>
  );
});

const EmptyBox = ({ inThePast }: { inThePast: boolean }) => (
  <View style={[styles.empty, inThePast && styles.pastEmpty]} testID="empty-box">
    <Text style={styles.emptyText}>
      {inThePast ? 'Você não teve atividades nesse dia' : 'Sem atividades agendadas até o momento'}
    </Text>
  </View>
);

const styles = styleSheet.create({
  day: { paddingTop: 20 },
  weekday: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  pastWeekday: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Regular' },
  date: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginBottom: 8 },
  empty: { borderColor: colors.NEUTRAL_LIGHT, borderRadius: 4, borderWidth: 1, padding: 12 },
  pastEmpty: { backgroundColor: colors.NEUTRAL_XXLIGHT, borderColor: colors.NEUTRAL_XXLIGHT },
  emptyText: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});

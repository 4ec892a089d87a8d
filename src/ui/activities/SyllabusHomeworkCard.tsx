import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { AnimatedBar } from '@/kit/feedback/AnimatedBar';
import {
  getActivityAssignedStudentsCount,
  getActivityDeliveryCount,
  getActivityDeliveryRate,
} from '@/model/activities/deliveries';
import { hasStarted } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { HomeworkBaseCard, type HomeworkBaseCardProps } from './HomeworkBaseCard';

interface SyllabusHomeworkCardProps extends Omit<HomeworkBaseCardProps, 'notificationChip' | 'children'> {
  primaryColor: string;
  testID?: string;
}

function getChip(homework: Activity) {
  if (homework.isDraft) return 'draft';
  if (homework.hasExceededDeadline) return 'ended';
  return hasStarted(homework) ? 'ongoing' : 'notStarted';
}

/** Homework as teachers and coordinators see it, with how many students have handed it in. */
export const SyllabusHomeworkCard = ({ primaryColor, testID, ...card }: SyllabusHomeworkCardProps) => (
  <View testID={testID}>
    <HomeworkBaseCard {...card} notificationChip={getChip(card.homework)}>
      {!card.homework.isDraft && <Deliveries color={primaryColor} homework={card.homework} />}
    </HomeworkBaseCard>
  </View>
);

const Deliveries = ({ color, homework }: { color: string; homework: Activity }) => (
  <AnimatedBar
    extraFilledBarStyles={{ backgroundColor: color }}
    label={homework.hasExceededDeadline ? 'ENTREGAS:' : 'ENTREGAS ATÉ AGORA:'}
    progress={getActivityDeliveryRate(homework)}
    progressLabelSideComponent={
      homework.assignedStudentsByDeliveryInfo && (
        <Text style={styles.count}>
          {`(${getActivityDeliveryCount(homework)}/${getActivityAssignedStudentsCount(homework)})`}
        </Text>
      )
    }
    textColor={colors.NEUTRAL_XXDARK}
  />
);

const styles = styleSheet.create({
  count: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 4 },
});

import { didStudentDeliverActivity } from '@/model/activities/deliveries';
import { hasStarted } from '@/model/activities/lifeCycle';
import { HomeworkBaseCard, type HomeworkBaseCardProps } from './HomeworkBaseCard';

interface StudentHomeworkCardProps extends Omit<HomeworkBaseCardProps, 'notificationChip'> {
  /** Of the student. */
  membershipId: string;
}

/** One student's homework as coordinators see it. What was not handed in can't be opened. */
export function StudentHomeworkCard({ membershipId, onPress, ...card }: StudentHomeworkCardProps) {
  const { homework } = card;
  const isDelivered = didStudentDeliverActivity(homework, membershipId);
  const getChip = () => {
    // The app does not know yet who has handed the homework in.
    if (!homework.assignedStudentsByDeliveryInfo) return undefined;
    if (homework.hasExceededDeadline) return isDelivered ? 'delivered' : 'notDelivered';
    return hasStarted(homework) ? 'ongoing' : undefined;
  };
  return <HomeworkBaseCard {...card} notificationChip={getChip()} onPress={isDelivered ? onPress : undefined} />;
}

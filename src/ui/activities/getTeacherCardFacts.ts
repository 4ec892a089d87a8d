import { getActivityAssignedStudentsCount, getActivityDeliveryCount } from '@/model/activities/deliveries';
import { isExam } from '@/model/activities/kinds';
import { getLifeCycleStatus } from '@/model/activities/lifeCycle';
import type { TeacherActivityCardProps } from './TeacherActivityCard';

/** What the cards of early and later school years both show, each in its own way. */
export function getTeacherCardFacts({
  activity,
  activityDeliveryRate,
  activityMaxGrade,
  isActivityFullyGraded,
  isSyllabusIntervalCurrent = false,
  onPress,
}: TeacherActivityCardProps) {
  const status = getLifeCycleStatus(activity);
  const assignedCount = getActivityAssignedStudentsCount(activity);
  const hasReport = status === 'open' || status === 'closed';
  const noun = isExam(activity) ? 'prova' : 'atividade';
  return {
    status,
    noun,
    hasReport,
    assignedCount,
    // The rate may be rounded, and would give a fraction of a student.
    deliveredCount: activityDeliveryRate
      ? Math.round(activityDeliveryRate * assignedCount)
      : getActivityDeliveryCount(activity),
    hasPerformance: status === 'closed' && isActivityFullyGraded === true,
    /** The best average that a class can reach: the points of an exam, 1 in all other activities. */
    bestAverage: (isExam(activity) && activityMaxGrade) || 1,
    buttonName: hasReport ? 'ir para o  relatório' : `ir para a ${noun}`,
    press: status === 'draft' && !isSyllabusIntervalCurrent ? undefined : onPress,
  };
}

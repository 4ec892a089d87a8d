import { sumBy } from 'es-toolkit';
import type { Activity, ActivityReport, ParticipationStatus } from '@/model/records/activity';

type Deliveries = Pick<Activity, 'assignedStudents' | 'assignedStudentsByDeliveryInfo'>;
type Report = Pick<ActivityReport, 'students' | 'assignedStudentsByDeliveryInfo'>;

const rate = (delivered: number, assigned: number) => (assigned ? delivered / assigned : 0);

export function getActivityAssignedStudentsCount({ assignedStudents, assignedStudentsByDeliveryInfo }: Deliveries) {
  if (assignedStudents) return assignedStudents.length;
  const { delivered, notDelivered } = assignedStudentsByDeliveryInfo ?? {};
  return delivered && notDelivered ? delivered.length + notDelivered.length : 0;
}

export const getActivityDeliveryCount = ({ assignedStudentsByDeliveryInfo }: Deliveries) =>
  assignedStudentsByDeliveryInfo?.delivered?.length ?? 0;

export const getActivityDeliveryRate = (activity: Deliveries) =>
  rate(getActivityDeliveryCount(activity), getActivityAssignedStudentsCount(activity));

/** Each assigned student weighs the same, so an activity for many students counts for more. */
export const getAverageActivityDeliveryRate = (activities: Deliveries[]) =>
  rate(sumBy(activities, getActivityDeliveryCount), sumBy(activities, getActivityAssignedStudentsCount));

export const didStudentDeliverActivity = ({ assignedStudentsByDeliveryInfo }: Deliveries, membershipId: string) =>
  assignedStudentsByDeliveryInfo?.delivered?.includes(membershipId) ?? false;

export const getActivityDeliveryCountFromReport = (report: Report) =>
  report.assignedStudentsByDeliveryInfo.delivered?.length ?? 0;

export const getActivityDeliveryRateFromReport = (report: Report) =>
  rate(getActivityDeliveryCountFromReport(report), report.students.length);

export const didStudentDeliverActivityFromReport = (report: Report, membershipId: string) =>
  report.assignedStudentsByDeliveryInfo.delivered?.includes(membershipId) ?? false;

export const getStudentParticipationStatusFromReport = (
  report: Pick<ActivityReport, 'participationStatusByMembershipId'>,
  membershipId: string,
): ParticipationStatus | undefined => report.participationStatusByMembershipId[membershipId];

type MaybeStatus = ParticipationStatus | null | undefined;

/** Also when the time ran out and the exam was handed in by itself. */
export const hasStudentDeliveredExam = (status: MaybeStatus) => status === 'delivered' || status === 'forced_delivery';

export const hasStudentNotDeliveredExam = (status: MaybeStatus) => status === 'not_delivered';

export const studentHasAccessToActivity = (status: MaybeStatus) =>
  status === 'has_started' || status === 'hasnt_started';

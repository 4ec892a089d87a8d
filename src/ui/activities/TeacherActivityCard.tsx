import { ChipButton } from '@/kit/buttons/ChipButton';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import type { ActionSheetOption } from '@/kit/lists/KebabMenu';
import { getActivityAssignedStudentsCount, getActivityDeliveryCount } from '@/model/activities/deliveries';
import { isExam, isOfflineActivity } from '@/model/activities/kinds';
import type { NumberedChapter } from '@/model/activities/labels';
import { getLifeCycleStatus } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import { ActivityBaseCard, ActivityCardText } from './ActivityBaseCard';
import { ActivityCardDeadlineInfo } from './ActivityCardDeadlineInfo';
import { ActivityCardHeader } from './ActivityCardHeader';
import { ActivityCardMetadata } from './ActivityCardMetadata';
import { TeacherActivityStatusTag } from './TeacherActivityStatusTag';

interface TeacherActivityCardProps {
  activity: Activity & { studentGroup?: Pick<StudentGroup, 'schoolUnit'> };
  /** Points for exams, a fraction of 1 for others. */
  activityGradeAverage: number | null;
  activityMaxGrade: number | null;
  /** From 0 to 1. */
  activityDeliveryRate: number | null;
  authorName?: string;
  chapters: NumberedChapter[];
  studentGroupName: string;
  syllabusColor: string;
  /** Absent where nobody asked whether the activity is graded. */
  isActivityFullyGraded?: boolean;
  /** A draft can be opened only in the current interval. */
  isSyllabusIntervalCurrent?: boolean;
  isSchoolChain?: boolean;
  schoolUnitName?: string;
  kebabOptions?: readonly ActionSheetOption[];
  onPress?: () => void;
}

/** One activity of one class, in the lists of teachers. */
export function TeacherActivityCard({
  activity,
  activityGradeAverage,
  activityMaxGrade,
  activityDeliveryRate,
  authorName,
  chapters,
  studentGroupName,
  syllabusColor,
  isActivityFullyGraded,
  isSyllabusIntervalCurrent = false,
  isSchoolChain,
  schoolUnitName,
  kebabOptions,
  onPress,
}: TeacherActivityCardProps) {
  const { startDate, endDate, type } = activity;
  const status = getLifeCycleStatus(activity);
  const press = status === 'draft' && !isSyllabusIntervalCurrent ? undefined : onPress;
  const assignedCount = getActivityAssignedStudentsCount(activity);
  // The rate may be a rounded one: nobody is a fraction of a student.
  const deliveredCount = activityDeliveryRate
    ? Math.round(activityDeliveryRate * assignedCount)
    : getActivityDeliveryCount(activity);
  const hasReport = status === 'open' || status === 'closed';
  const noun = isExam(activity) ? 'prova' : 'atividade';
  const forWhom = `Para ${assignedCount} estudantes`;
  return (
    <ActivityBaseCard
      title={
        <ActivityCardHeader
          activityTitle={activity.title}
          activityType={type}
          assignmentType={activity.assignmentType}
          intendedSituation={activity.intendedSituation}
          isOfflineActivity={isOfflineActivity(activity)}
          kebabOptions={kebabOptions}
        />
      }
      leftBorderColor={syllabusColor}
      hasBodyLeftBorder={isExam(activity)}
      metadata={
        <ActivityCardMetadata
          activityType={type}
          author={authorName}
          scope={studentGroupName}
          chapters={chapters}
          numOfQuestions={activity.exerciseIds.length}
          activity={activity}
          isSchoolChain={isSchoolChain}
          schoolUnitName={schoolUnitName}
          lifeCycleStatusTag={<TeacherActivityStatusTag activity={activity} statusType="life-cycle" />}
          gradingStatusTag={
            isActivityFullyGraded !== undefined && (
              <TeacherActivityStatusTag
                activity={activity}
                statusType="grading"
                isActivityFullyGraded={isActivityFullyGraded}
              />
            )
          }
        />
      }
      deadline={
        status !== 'draft' &&
        startDate &&
        endDate && <ActivityCardDeadlineInfo activityLifeCycleStatus={status} startDate={startDate} endDate={endDate} />
      }
      feedbackInfo={
        status === 'closed' ? (
          <LabeledProgressBar
            labelTitle="Entregas"
            progressUnitLabel="estudantes"
            numerator={deliveredCount}
            denominator={assignedCount}
          />
        ) : (
          status === 'scheduled' && <ActivityCardText>{forWhom}</ActivityCardText>
        )
      }
      performanceInfo={
        status === 'closed' &&
        isActivityFullyGraded && (
          <LabeledProgressBar
            labelTitle={isExam(activity) ? 'Nota Média' : 'Desempenho Médio'}
            numerator={activityGradeAverage}
            denominator={(isExam(activity) && activityMaxGrade) || 1}
            shouldDisplayAbsoluteValue={isExam(activity)}
          />
        )
      }
      CTAButton={
        <ChipButton
          type="BORDERED"
          label={hasReport ? 'Ver relatório' : `Ver ${noun}`}
          accessibilityLabel={hasReport ? 'ir para o  relatório' : `ir para a ${noun}`}
          onPress={press}
        />
      }
      onPress={press}
    />
  );
}

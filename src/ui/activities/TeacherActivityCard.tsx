import { ChipButton } from '@/kit/buttons/ChipButton';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import type { ActionSheetOption } from '@/kit/lists/KebabMenu';
import { isExam, isOfflineActivity } from '@/model/activities/kinds';
import type { NumberedChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import { ActivityBaseCard, ActivityCardText } from './ActivityBaseCard';
import { ActivityCardDeadlineInfo } from './ActivityCardDeadlineInfo';
import { ActivityCardHeader } from './ActivityCardHeader';
import { ActivityCardMetadata } from './ActivityCardMetadata';
import { getTeacherCardFacts } from './getTeacherCardFacts';
import { TeacherActivityStatusTag } from './TeacherActivityStatusTag';

export interface TeacherActivityCardProps {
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
  /** Whether all answers are corrected. Absent while that is unknown, and on cards that don't tell it. */
  isActivityFullyGraded?: boolean;
  /** A draft can be opened only in the current interval. */
  isSyllabusIntervalCurrent?: boolean;
  isSchoolChain?: boolean;
  schoolUnitName?: string;
  kebabOptions?: readonly ActionSheetOption[];
  onPress?: () => void;
}

/** One activity of one class, in the lists of teachers. */
export function TeacherActivityCard(props: TeacherActivityCardProps) {
  const { activity, isActivityFullyGraded } = props;
  const { startDate, endDate, type } = activity;
  const facts = getTeacherCardFacts(props);
  const { status, noun, assignedCount, deliveredCount, press } = facts;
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
          kebabOptions={props.kebabOptions}
        />
      }
      leftBorderColor={props.syllabusColor}
      hasBodyLeftBorder={isExam(activity)}
      metadata={
        <ActivityCardMetadata
          activityType={type}
          author={props.authorName}
          scope={props.studentGroupName}
          chapters={props.chapters}
          numOfQuestions={activity.exerciseIds.length}
          activity={activity}
          isSchoolChain={props.isSchoolChain}
          schoolUnitName={props.schoolUnitName}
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
        facts.hasPerformance && (
          <LabeledProgressBar
            labelTitle={isExam(activity) ? 'Nota Média' : 'Desempenho Médio'}
            numerator={props.activityGradeAverage}
            denominator={facts.bestAverage}
            shouldDisplayAbsoluteValue={isExam(activity)}
          />
        )
      }
      CTAButton={
        <ChipButton
          type="BORDERED"
          label={facts.hasReport ? 'Ver relatório' : `Ver ${noun}`}
          accessibilityLabel={facts.buttonName}
          onPress={press}
        />
      }
      onPress={press}
    />
  );
}

/*
 * Puts the grading status of a closed activity into ReportHeader. When the feature is on and both
 * dates are known, it describes a query for the reports of the class in that period; otherwise
 * info is null. QueryReply hands the state of the query to its child, which turns a success into a
 * grading status and a failure into a retry button that takes the place of extraInfo. The
 * remaining header props pass through untouched.
 */
import type { ComponentProps } from 'react';
import { dateAsString } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { getGraphQLQueryInfo } from '@/data/graphql/mobileActivityReportQuery';
import { RetryButton } from '@/kit/buttons/iconButtons';
import { QueryReply } from '@/kit/gates/QueryReply';
import { getLifeCycleStatus } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { useFeature } from '@/store/hooks';
import { ReportHeader } from '@/ui/reports/ReportHeader';

type GradedReportHeaderProps = Pick<
  ComponentProps<typeof ReportHeader>,
  'color' | 'extraInfo' | 'homeworkResultsBoxes'
> & { activity: Activity };

/** The head of an activity's report. Once the activity is over, it also says whether all is corrected, if known. */
export function GradedReportHeader({ activity, extraInfo, ...header }: GradedReportHeaderProps) {
  const { id, startDate, endDate, studentGroupId, syllabusId } = activity;
  const lifeCycleStatus = getLifeCycleStatus(activity);
  // useFeature stands first in the &&, so that the hook runs on each draw whatever the life cycle
  // is.
  const isTagged = useFeature('fully-graded-activity-tag') && lifeCycleStatus === 'closed';
  // Null means that no status is wanted: the child checks info again before it reads the reply.
  const info =
    isTagged && startDate && endDate
      ? getGraphQLQueryInfo({
          syllabusId,
          studentGroupId: studentGroupId ?? '',
          startDate: dateAsString(startDate),
          endDate: dateAsString(endDate),
        })
      : null;
  return (
    <QueryReply info={info}>
      {(query) => (
        <ReportHeader
          {...header}
          activityGradingStatus={
            info && query.status === 'success'
              ? getGradingStatus(id, query.data?.studentGroupActivityReports)
              : undefined
          }
          activityLifeCycleStatus={lifeCycleStatus}
          endDate={endDate}
          extraInfo={
            query.status === 'failed' ? (
              <RetryButton color={colors.NEUTRAL_LIGHTEST} onPress={query.retry} size={20} />
            ) : (
              extraInfo
            )
          }
          isActivityGraded={activity.isGraded}
          startDate={startDate}
          title={activity.title}
        />
      )}
    </QueryReply>
  );
}

/** Undefined while the school has no report of the class. */
function getGradingStatus(activityId: string, reports: { id: string; isFullyGraded: boolean }[] = []) {
  if (reports.length === 0) return undefined;
  // Reports that don't include this activity count as not graded: for activity 'a' and the single
  // report { id: 'b', isFullyGraded: true } the result is 'not_graded'.
  return reports.some(({ id, isFullyGraded }) => id === activityId && isFullyGraded) ? 'fully_graded' : 'not_graded';
}

import { memo, useMemo } from 'react';
import { dateAsString } from '@/common/dateUtils';
import { isTransientNetworkError } from '@/common/utils';
import {
  getGraphQLQueryInfo,
  refetchAllClassroomsActivityReportsByUserAccessCache,
} from '@/data/graphql/allClassroomsActivityReports';
import { isPassing } from '@/data/resources/state/BoxedResourceException';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { Spinner } from '@/kit/feedback/Spinner';
import type { PassingFailure } from '@/kit/gates/gateViews';
import { QueryReply } from '@/kit/gates/QueryReply';
import { type Refresh, ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { splitByCorrection } from '@/model/home/corrections';
import type { ClassroomActivityReport } from '@/model/records/activity';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useActivityResources } from '@/ui/activities/useActivityRecords';
import { CorrectionOverview } from './CorrectionOverview';

interface CorrectionOverviewSceneProps {
  navigator: ScreenNavigator;
  interval: SyllabusInterval;
}

/** The tab "Correção". Its reports are fetched at the same time as what they name by id, such as classes. */
export const CorrectionOverviewScene = memo(function CorrectionOverviewScene({
  interval,
  navigator,
}: CorrectionOverviewSceneProps) {
  const resources = useActivityResources();
  const { startDate, endDate } = interval;
  return (
    <QueryReply info={getGraphQLQueryInfo({ startDate: dateAsString(startDate), endDate: dateAsString(endDate) })}>
      {(query) => (
        <ResourceDependency
          resources={resources}
          renderTransientError={({ isNetworkError, requestRetry }) =>
            drawFailure({
              isNetworkError,
              requestRetry() {
                requestRetry();
                if (query.status === 'failed') query.retry();
              },
            })
          }
        >
          {(data) => {
            if (query.status === 'loading') return <Spinner />;
            if (query.status === 'success') {
              return <LoadedOverview {...data} navigator={navigator} queryData={query.data} />;
            }
            if (!isPassing(query.error)) return <BasicPermanentErrorComponent />;
            return drawFailure({ isNetworkError: isTransientNetworkError(query.error), requestRetry: query.retry });
          }}
        </ResourceDependency>
      )}
    </QueryReply>
  );
});

const drawFailure = ({ isNetworkError, requestRetry }: PassingFailure) =>
  isNetworkError ? (
    <OfflineView iconSize={60} performRefresh={requestRetry} />
  ) : (
    <BasicRetryComponent performRetry={requestRetry} />
  );

interface LoadedProps extends Refresh {
  navigator: ScreenNavigator;
  queryData?: { allTeacherActivityReportsWithActivityData: ClassroomActivityReport[] };
}

const noReports: ClassroomActivityReport[] = [];

function LoadedOverview({ navigator, queryData, ...refresh }: LoadedProps) {
  const reports = queryData?.allTeacherActivityReportsWithActivityData ?? noReports;
  const lists = useMemo(() => splitByCorrection(reports), [reports]);
  const performRefresh = () => {
    refetchAllClassroomsActivityReportsByUserAccessCache();
    refresh.requestRefresh();
  };
  return (
    <CorrectionOverview
      {...lists}
      navigator={navigator}
      isRefreshing={refresh.isRefreshing}
      performRefresh={performRefresh}
    />
  );
}

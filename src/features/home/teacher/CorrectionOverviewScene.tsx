import { memo, useMemo } from 'react';
import { dateAsString } from '@/common/dateUtils';
import { keyById } from '@/common/keyById';
import { areListsShallowEqual, isTransientNetworkError } from '@/common/utils';
import {
  getGraphQLQueryInfo,
  refetchAllClassroomsActivityReportsByUserAccessCache,
} from '@/data/graphql/allClassroomsActivityReports';
import { isPassing } from '@/data/resources/state/BoxedResourceException';
import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { getTagsResource } from '@/data/selectors/tags';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { Spinner } from '@/kit/feedback/Spinner';
import type { PassingFailure } from '@/kit/gates/gateViews';
import { QueryReply } from '@/kit/gates/QueryReply';
import { type Refresh, ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { splitByCorrection } from '@/model/home/corrections';
import type { ClassroomActivityReport } from '@/model/records/activity';
import type { ChapterDescription } from '@/model/records/chapter';
import type { Member } from '@/model/records/people';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getAllCollectionIdsFromSyllabi } from '@/model/syllabi/filters';
import type { TagsById } from '@/model/tags/tagUtils';
import { useAppSelector } from '@/store/hooks';
import { useIsSchoolChain } from '@/ui/studentGroups/useIsSchoolChain';
import { CorrectionOverview } from './CorrectionOverview';

type SyllabusWithSubjects = Syllabus & Pick<JoinedSyllabus, 'mainSubject'>;

/** What the reports only name by their ids. */
export interface ReportRecords {
  membersById: Readonly<Partial<Record<string, Member>>>;
  studentGroupsById: Readonly<Record<string, StudentGroup>>;
  syllabiById: Readonly<Record<string, SyllabusWithSubjects>>;
  tagsById: TagsById;
  /** By chapter id; undefined for a collection that is not loaded. */
  descriptionsOfCollections: (Readonly<Record<string, ChapterDescription>> | undefined)[];
  isSchoolChain: boolean;
}

interface CorrectionOverviewSceneProps {
  navigator: ScreenNavigator;
  interval: SyllabusInterval;
}

/** The tab "Correção". Its reports are asked for beside the records that they name. */
export const CorrectionOverviewScene = memo(function CorrectionOverviewScene({
  interval,
  navigator,
}: CorrectionOverviewSceneProps) {
  const resources = useReportResources();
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

const useReportResources = () => ({
  members: useAppSelector(getAllTeachersAndCoordinatorsResource),
  studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
  syllabi: useAppSelector(getSyllabiWithSubjectsResource),
  tags: useAppSelector(getTagsResource),
});

interface LoadedProps extends Refresh {
  navigator: ScreenNavigator;
  members: ReportRecords['membersById'];
  studentGroups: ReportRecords['studentGroupsById'];
  syllabi: SyllabusWithSubjects[];
  tags: TagsById;
  queryData?: { allTeacherActivityReportsWithActivityData: ClassroomActivityReport[] };
}

const noReports: ClassroomActivityReport[] = [];

function LoadedOverview({ navigator, members, studentGroups, syllabi, tags, queryData, ...refresh }: LoadedProps) {
  const isSchoolChain = useIsSchoolChain();
  const descriptionsOfCollections = useAppSelector(
    (state) =>
      getAllCollectionIdsFromSyllabi(syllabi).map((collectionId) =>
        getCollectionChapterDescriptionsByChapterId(state, { collectionId }),
      ),
    areListsShallowEqual,
  );
  const records = useMemo(
    (): ReportRecords => ({
      membersById: members,
      studentGroupsById: studentGroups,
      syllabiById: keyById(syllabi),
      tagsById: tags,
      descriptionsOfCollections,
      isSchoolChain,
    }),
    [members, studentGroups, syllabi, tags, descriptionsOfCollections, isSchoolChain],
  );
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
      records={records}
      isRefreshing={refresh.isRefreshing}
      performRefresh={performRefresh}
    />
  );
}

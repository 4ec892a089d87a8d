import { memo, useMemo } from 'react';
import { dateAsString } from '@/common/dateUtils';
import { keyById } from '@/common/keyById';
import { areListsShallowEqual } from '@/common/utils';
import {
  getGraphQLQueryInfo,
  refetchAllClassroomsActivityReportsByUserAccessCache,
} from '@/data/graphql/allClassroomsActivityReports';
import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { getTagsResource } from '@/data/selectors/tags';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { OfflineView } from '@/kit/feedback/OfflineView';
import type { Refresh } from '@/kit/gates/ResourceDependency';
import { withDataDependency } from '@/kit/gates/withDataDependency';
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

/** The tab "Correção". */
export const CorrectionOverviewScene = memo(function CorrectionOverviewScene(props: CorrectionOverviewSceneProps) {
  return <GatedOverview {...props} resources={useReportResources()} />;
});

const useReportResources = () => ({
  members: useAppSelector(getAllTeachersAndCoordinatorsResource),
  studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
  syllabi: useAppSelector(getSyllabiWithSubjectsResource),
  tags: useAppSelector(getTagsResource),
});

type GatedProps = CorrectionOverviewSceneProps & { resources: ReturnType<typeof useReportResources> };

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

const GatedOverview = withDataDependency({
  getResourceSpecsFromProps: ({ resources }: GatedProps) => resources,
  getGraphQLQueryFromProps: ({ interval }: GatedProps) =>
    getGraphQLQueryInfo({ startDate: dateAsString(interval.startDate), endDate: dateAsString(interval.endDate) }),
  renderTransientError: ({ isNetworkError, requestRetry }) =>
    isNetworkError ? (
      <OfflineView iconSize={60} performRefresh={requestRetry} />
    ) : (
      <BasicRetryComponent performRetry={requestRetry} />
    ),
})(LoadedOverview);

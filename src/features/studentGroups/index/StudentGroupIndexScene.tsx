import { isReady } from '@/data/resources/state/resourceState';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getAllExtraContentsBySyllabusIdResourceSelector } from '@/data/selectors/materials/intervalExtraContents';
import {
  getAvailableSpecialStudentGroupsResource,
  getJoinedStudentGroupsResource,
  getOrganizationStudentGroupsResource,
} from '@/data/selectors/studentGroups';
import { getIntervalSyllabiWithAtLeastOneStudentGroupIdResourceAndTagsSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { BasicRetryComponent } from '@/kit/feedback/errorViews';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { OptionalResources } from '@/kit/gates/OptionalResources';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useAppSelector, useIsStudent } from '@/store/hooks';
import type { BodyProps } from '@/ui/BodiesContext';
import { EmptyStudentGroupIndex } from './EmptyStudentGroupIndex';
import { LoadedClasses } from './LoadedClasses';
import { UnavailableClasses } from './UnavailableClasses';

type SceneProps = Pick<BodyProps['student-groups'], 'navigator'>;

/** The tab "Matérias" of students, and "Turmas" of teachers. */
export function StudentGroupIndexScene({ navigator }: SceneProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const isStudent = useIsStudent();
  if (interval) {
    return (
      <>
        {isStudent && <JoinableBeside />}
        <IntervalClasses interval={interval} navigator={navigator} />
      </>
    );
  }
  return isStudent ? (
    <JoinableClasses navigator={navigator} />
  ) : (
    <UnavailableClasses hasInterval={false} navigator={navigator} />
  );
}

/** Fetches the special classes that a student may join from here. The tab doesn't wait for them. */
function JoinableBeside() {
  const joinable = useAppSelector(getAvailableSpecialStudentGroupsResource);
  return <FetchedBeside resources={{ joinable }} />;
}

function JoinableClasses({ navigator }: SceneProps) {
  const joinable = useAppSelector(getAvailableSpecialStudentGroupsResource);
  return (
    <ResourceDependency resources={{ joinable }}>
      {(data) =>
        data.joinable.length > 0 ? (
          <EmptyStudentGroupIndex />
        ) : (
          <UnavailableClasses hasInterval={false} navigator={navigator} />
        )
      }
    </ResourceDependency>
  );
}

function IntervalClasses({ interval, navigator }: SceneProps & { interval: SyllabusInterval }) {
  const isStudent = useIsStudent();
  const syllabi = useAppSelector(
    getIntervalSyllabiWithAtLeastOneStudentGroupIdResourceAndTagsSelector(interval.displayName),
  );
  const groups = useAppSelector(isStudent ? getJoinedStudentGroupsResource : getOrganizationStudentGroupsResource);
  const extraContents = useAppSelector(getAllExtraContentsBySyllabusIdResourceSelector(interval));
  const summaries = useAppSelector(getChapterSummariesResourceSelector(interval));
  const resources = {
    // A subject without a class of the student gets no card. If no subject has one, the lists of subjects and classes
    // may be outdated, and are fetched anew.
    syllabi: checkedResource(
      syllabi,
      (all) => all.length === 0 || all.some(({ studentGroupIds }) => studentGroupIds.some((id) => groups.data?.[id])),
    ),
    groups,
  };
  // If the subjects and classes have come, and the check above still fails, the student has left their last class.
  const isWithoutClass = isReady(syllabi) && isReady(groups);
  const renderWithoutClass = () => <UnavailableClasses hasInterval navigator={navigator} />;
  return (
    <ResourceDependency
      resources={resources}
      renderPermanentError={isWithoutClass ? renderWithoutClass : undefined}
      renderTransientError={({ requestRetry }) => <BasicRetryComponent performRetry={requestRetry} />}
    >
      {(data) => (
        <OptionalResources resources={[extraContents, summaries]}>
          <LoadedClasses
            navigator={navigator}
            syllabi={data.syllabi}
            studentGroupsById={data.groups}
            chapterSummaries={summaries.data}
            extraContentsBySyllabusId={extraContents.data}
          />
        </OptionalResources>
      )}
    </ResourceDependency>
  );
}

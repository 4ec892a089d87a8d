/*
 * Decides whether there is a list to show, fetches what it needs and passes it to
 * LoadedTeacherActivities. The outer component settles the segment and the interval; the inner one
 * can then count on an interval and select its resources by it. ResourceDependency gates the list
 * on activities, syllabus and members, while the onboarding status is fetched outside that gate.
 */
import { useContext } from 'react';
import { getSyllabusActivitiesResourceSelector } from '@/data/selectors/activities';
import { getCoordinatorSyllabusActivitiesResourceSelector } from '@/data/selectors/coordinatorActivities';
import { getAllTeachersAndCoordinatorsResource } from '@/data/selectors/members';
import { createOnboardingStatusResourceSelector } from '@/data/selectors/onboarding';
import { getSyllabusWithSubjectsAndJoinedStudentGroupsResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { BasicPermanentErrorComponent } from '@/kit/feedback/errorViews';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { onboardingKeys } from '@/model/onboarding';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';
import type { BodyProps } from '@/ui/BodiesContext';
import { LoadedTeacherActivities } from './LoadedTeacherActivities';

type ContainerProps = BodyProps['teacher-activities'];

/** What a class was given in one subject, for its teachers and coordinators. Empty for classes of small pupils. */
export function StudentGroupTeacherActivityListContainer(props: ContainerProps) {
  // Read before the first return, as hooks must run in the same order at each render. For the same
  // reason the selectors that need an interval live in FetchedActivities.
  const interval = useAppSelector(getSelectedSyllabusInterval);
  // Comes before the check of the interval, so this segment gets an empty body and not an error
  // when there is no period.
  if (useContext(SegmentContext) === 'initial') return null;
  if (!interval) return <BasicPermanentErrorComponent />;
  // With a key of its own the list of the next class begins at the top.
  return <FetchedActivities key={`${props.syllabusId} ${props.studentGroupId}`} {...props} interval={interval} />;
}

/**
 * Depends on no props, so one selector made with the module serves all renders.
 */
const getOnboardingStatus = createOnboardingStatusResourceSelector(onboardingKeys.duplicateActivity);

/**
 * The key set by its parent names syllabus and class. A change of either mounts this anew, which
 * also drops the reports and the scroll position of the class before.
 */
function FetchedActivities({ interval, ...props }: ContainerProps & { interval: SyllabusInterval }) {
  const { syllabusId } = props;
  const isCoordinator = useAppSelector(({ user }) => user.isCoordinator());
  // The condition chooses the selector and not the hook, so the number of hooks is the same for
  // both roles. A coordinator's activities are selected by syllabus alone, a teacher's also by
  // interval.
  const resources = {
    activities: useAppSelector(
      isCoordinator
        ? getCoordinatorSyllabusActivitiesResourceSelector(syllabusId)
        : getSyllabusActivitiesResourceSelector(interval, syllabusId),
    ),
    syllabus: useAppSelector(getSyllabusWithSubjectsAndJoinedStudentGroupsResourceSelector(syllabusId)),
    members: useAppSelector(getAllTeachersAndCoordinatorsResource),
  };
  // The syllabus can still be missing after the gate has opened, and that ends in the error view.
  // The rest of the data, with the refresh props, is spread over the component's own props.
  return (
    <>
      <FetchedBeside resources={{ onboarding: useAppSelector(getOnboardingStatus) }} />
      <ResourceDependency resources={resources}>
        {({ syllabus, ...data }) =>
          syllabus ? (
            <LoadedTeacherActivities {...props} {...data} interval={interval} syllabus={syllabus} />
          ) : (
            <BasicPermanentErrorComponent />
          )
        }
      </ResourceDependency>
    </>
  );
}

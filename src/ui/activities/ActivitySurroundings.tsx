import { isNotNil } from 'es-toolkit';
import type { ReactNode } from 'react';
import { isRefused } from '@/actions/writes/isRefused';
import { getReadersActivityResource } from '@/data/selectors/listedActivity';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getTagsResource } from '@/data/selectors/tags';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { useIsOpen } from '@/kit/useIsOpen';
import { getActivityStudentGroupName } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

export interface Surroundings {
  activity: Activity;
  /** Absent when the activity's syllabus is no longer among those of the signed-in person. */
  syllabus?: Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'subjects'>;
  className: string;
  yearName?: string;
  /**
   * Tells that a change was not saved. A refusal by the school is taken to mean that this person no longer has the
   * activity: then the app also fetches it anew, and closes the sheet for the change.
   */
  fail(error: unknown, failure: string): void;
}

interface ActivitySurroundingsProps {
  activityId: string;
  onClosePress(): void;
  children(surroundings: Surroundings): ReactNode;
}

const notAvailable = 'Esta atividade não está mais disponível para você';

/** Waits for an activity, and for the syllabus and the class that it only names by their ids. */
export function ActivitySurroundings({ activityId, onClosePress, children }: ActivitySurroundingsProps) {
  const dispatch = useAppDispatch();
  const isOpen = useIsOpen();
  const listed = useAppSelector((state) => getReadersActivityResource(state, activityId));
  const syllabusId = listed?.data?.syllabusId;
  const resources = {
    activity: checkedResource(listed, isNotNil),
    syllabus: useAppSelector((state) =>
      syllabusId ? getSyllabusWithSubjectsResourceSelector(syllabusId)(state) : null,
    ),
    studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
    tags: useAppSelector(getTagsResource),
  };
  return (
    <ResourceDependency resources={resources}>
      {({ activity, syllabus, studentGroups, tags, requestRefresh }) =>
        children({
          activity,
          syllabus,
          className: getActivityStudentGroupName(activity, tags, studentGroups),
          yearName: syllabus && getSyllabusSchoolYearTag(syllabus, tags)?.name,
          fail(error, failure) {
            const isGone = isRefused(error);
            dispatch(triggerNotification(isGone ? notAvailable : failure, 'error'));
            if (!isGone) return;
            requestRefresh();
            if (isOpen.current) onClosePress();
          },
        })
      }
    </ResourceDependency>
  );
}

/** What analytics is told when an activity gets new dates, or is moved from the classroom to home. */
export const getChangeProperties = ({
  activity: { id, exerciseIds, startDate, endDate },
  syllabus,
  className,
  yearName,
}: Surroundings) => ({
  Syllabus: syllabus?.title,
  Subject: syllabus?.subjects[0]?.name,
  Year: yearName,
  'School Classes': className,
  'Start Dates': startDate?.toISOString(),
  'End Dates': endDate?.toISOString(),
  'Activity ID': id,
  'Number of exercises': exerciseIds.length,
});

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
  /** Absent when the reader's syllabi no longer hold it. */
  syllabus?: Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'subjects'>;
  className: string;
  yearName?: string;
  /** Tells why a change was not saved. What the school itself refuses is not there for this teacher any more. */
  fail(error: unknown, failure: string): void;
}

interface ActivitySurroundingsProps {
  activityId: string;
  onClosePress(): void;
  children(surroundings: Surroundings): ReactNode;
}

const notAvailable = 'Esta atividade não está mais disponível para você';

/** Waits for an activity, as it is now, and for what it only names by ids. */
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

/** What an event about new dates or a new place tells. */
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

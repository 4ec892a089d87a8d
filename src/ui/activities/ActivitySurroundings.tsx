import type { ReactNode } from 'react';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import { getTagsResource } from '@/data/selectors/tags';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { getActivityStudentGroupName } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getSyllabusSchoolYearTag } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';

export interface Surroundings {
  /** Absent when the reader's syllabi no longer hold it. */
  syllabus?: Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'subjects'>;
  className: string;
  yearName?: string;
}

interface ActivitySurroundingsProps {
  activity: Activity;
  children(surroundings: Surroundings): ReactNode;
}

/** Waits for what an activity only names by ids. */
export function ActivitySurroundings({ activity, children }: ActivitySurroundingsProps) {
  const resources = {
    syllabus: useAppSelector(getSyllabusWithSubjectsResourceSelector(activity.syllabusId)),
    studentGroups: useAppSelector(getOrganizationStudentGroupsResource),
    tags: useAppSelector(getTagsResource),
  };
  return (
    <ResourceDependency resources={resources}>
      {({ syllabus, studentGroups, tags }) =>
        children({
          syllabus,
          className: getActivityStudentGroupName(activity, tags, studentGroups),
          yearName: syllabus && getSyllabusSchoolYearTag(syllabus, tags)?.name,
        })
      }
    </ResourceDependency>
  );
}

/** What an event about new dates or a new place tells. */
export const getChangeProperties = (
  { id, exerciseIds, startDate, endDate }: Activity,
  { syllabus, className, yearName }: Surroundings,
) => ({
  Syllabus: syllabus?.title,
  Subject: syllabus?.subjects[0]?.name,
  Year: yearName,
  'School Classes': className,
  'Start Dates': startDate?.toISOString(),
  'End Dates': endDate?.toISOString(),
  'Activity ID': id,
  'Number of exercises': exerciseIds.length,
});

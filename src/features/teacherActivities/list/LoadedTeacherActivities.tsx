/*
 * Joins what the list of a class needs once its activities, members and syllabus are there. The
 * activities are narrowed to the place and the reader, then put into sections, while ClassReports
 * fetches the averages and sets them in the state held here. WithActivityCardActions wraps the
 * list and supplies what the cards can do. A refresh asks for both the activities and the
 * averages.
 */
import { useState } from 'react';
import { refetchStudentGroupActivityReportsCache } from '@/data/graphql/studentGroupActivityReports';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import type { Refresh } from '@/kit/gates/ResourceDependency';
import { fillSections } from '@/model/activities/fillSections';
import { pickTeacherActivities } from '@/model/activities/pickTeacherActivities';
import { TEACHER_ACTIVITY_SECTIONS } from '@/model/activities/sections';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { BodyProps } from '@/ui/BodiesContext';
import { WithActivityCardActions } from '../actions/WithActivityCardActions';
import { ActivityCreationCardsGrid } from './ActivityCreationCardsGrid';
import { ClassReports, noReports } from './ClassReports';
import { StudentGroupTeacherActivityList } from './StudentGroupTeacherActivityList';
import type { CardRecords, ListedActivity } from './TeacherActivityRow';
import { type SyllabusOfList, useCardRecords } from './useCardRecords';

/**
 * The navigator is left out of the body's props, because it is taken from the context here.
 * Refresh adds isRefreshing and requestRefresh, which come from the gate around this component.
 */
interface LoadedTeacherActivitiesProps extends Omit<BodyProps['teacher-activities'], 'navigator'>, Refresh {
  activities: ListedActivity[];
  interval: SyllabusInterval;
  members: CardRecords['membersById'];
  syllabus: SyllabusOfList;
}

export function LoadedTeacherActivities({
  activities,
  chapter,
  interval,
  isRefreshing,
  members,
  requestRefresh,
  scrollableViewProps,
  studentGroupId,
  studentGroupTags,
  syllabus,
}: LoadedTeacherActivitiesProps) {
  const navigator = useNavigator();
  // Its setter goes to ClassReports as it is, since a wrapper made at each render would start that
  // effect anew.
  const [reportsById, setReports] = useState(noReports);
  const records = useCardRecords(interval, syllabus, members);
  const { isIntervalCurrent, reader } = records.circumstances;
  // The three things by which activities are picked. Without tags or without a chapter the value
  // is undefined, not an empty list or string.
  const place = { studentGroupId, studentGroupTagIds: studentGroupTags?.map(({ id }) => id), chapterId: chapter?.id };
  // Takes the chapter id as an argument because chapter may be absent. The card that calls it is
  // made only if there is a chapter and the interval is current, so past periods offer no
  // creation. The screen takes undefined and not null for a missing class.
  const createHomework = (chapterId: string) =>
    navigator.present({
      screen: 'HomeworkCreation',
      props: { chapterId, syllabusId: syllabus.id, studentGroupId: studentGroupId ?? undefined },
    });
  // The averages come from a GraphQL query and the activities from resources, so pulling the list
  // down has to ask for each of them. The spinner follows isRefreshing, which is about the
  // resources.
  const refresh = () => {
    refetchStudentGroupActivityReportsCache();
    requestRefresh();
  };
  return (
    <>
      <ClassReports
        interval={interval}
        onReports={setReports}
        studentGroupId={studentGroupId}
        syllabusId={syllabus.id}
      />
      <WithActivityCardActions studentGroupId={studentGroupId} syllabus={syllabus}>
        {(actions) => (
          <StudentGroupTeacherActivityList
            actions={actions}
            activityCreationCardsGrid={
              chapter && isIntervalCurrent ? (
                <ActivityCreationCardsGrid onHomeworkCreationCardPress={() => createHomework(chapter.id)} />
              ) : undefined
            }
            activityList={fillSections(TEACHER_ACTIVITY_SECTIONS, pickTeacherActivities(activities, place, reader))}
            isRefreshing={isRefreshing}
            onRefresh={refresh}
            records={records}
            reportsById={reportsById}
            scrollComponentProps={scrollableViewProps}
          />
        )}
      </WithActivityCardActions>
    </>
  );
}

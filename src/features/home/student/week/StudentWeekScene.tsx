import { memo, useCallback, useMemo } from 'react';
import { dayjs } from '@/common/dayjs';
import { track } from '@/common/reports/track';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { isStudentKnowinglyNotInitialYear } from '@/model/home/isStudentKnowinglyNotInitialYear';
import { getWeekActivitiesByDay } from '@/model/home/week';
import type { Activity } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { useStudentActivitiesRefresh } from '@/ui/activities/useStudentActivitiesRefresh';
import { useToday } from '../../useToday';
import { StudentWeek } from './StudentWeek';

/** The tab "Minha Semana". */
export const StudentWeekScene = memo(function StudentWeekScene({ navigator }: { navigator: ScreenNavigator }) {
  const activities = useAppSelector((state) => {
    const interval = getSelectedSyllabusInterval(state);
    return interval && getStudentActivitiesResourceSelector(interval)(state);
  });
  const syllabi = useAppSelector(getSyllabiWithSubjectsResource);
  // The box of each activity needs the classes, too. Awaited here, they fail with one button to try again, and not one
  // in each box.
  const classes = useAppSelector(getOrganizationStudentGroupsResource);
  const refreshActivities = useStudentActivitiesRefresh();
  if (!activities) return <UnavailableContent />;
  return (
    <ResourceDependency resources={{ activities, classes, syllabi }}>
      {(data) => (
        <Weeks
          navigator={navigator}
          activities={data.activities}
          refreshing={data.isRefreshing}
          onRefresh={() => {
            // `requestRefresh` fetches what the boxes show, but not the activities in the rest of the year.
            data.requestRefresh();
            refreshActivities();
          }}
        />
      )}
    </ResourceDependency>
  );
});

interface WeeksProps {
  navigator: ScreenNavigator;
  activities: Activity[];
  refreshing: boolean;
  onRefresh: () => void;
}

function Weeks({ navigator, activities, refreshing, onRefresh }: WeeksProps) {
  const userName = useAppSelector(({ user }) => user.name);
  const showStudyGuideSpotlight = useAppSelector(({ user }) => isStudentKnowinglyNotInitialYear(user));
  const today = useToday();
  const [thisWeek, nextWeek] = useMemo(() => {
    const date = dayjs(today, 'YYYY/MM/DD');
    return [date, date.add(7, 'day')].map((day) => getWeekActivitiesByDay(activities, day.toDate()));
  }, [activities, today]);

  const openActivity = useCallback(
    ({ id }: Activity) => {
      const properties = { 'Homework ID': id };
      track({ Intercom: 'Student clicked homework card [Minha Semana]' }, properties);
      navigator.present({ screen: 'StudentHomeworkView', props: { activityId: id, referrer: 'Home page' } });
    },
    [navigator],
  );
  return (
    <StudentWeek
      // Each day it opens on today, also when the app was left open.
      key={today}
      thisWeek={thisWeek ?? []}
      nextWeek={nextWeek ?? []}
      userName={userName}
      onActivityPress={openActivity}
      onGoToStudyGuide={showStudyGuideSpotlight ? () => navigator.push({ screen: 'StudyGuideReport' }) : undefined}
      refreshing={refreshing}
      onRefresh={onRefresh}
    />
  );
}

import { compact } from 'es-toolkit';
import { useContext } from 'react';
import { logout } from '@/actions/login';
import { logError } from '@/common/reports/log';
import { track } from '@/common/reports/track';
import { areListsShallowEqual } from '@/common/utils';
import { fetchResources } from '@/data/resources/fetchResources';
import { getActivityNotificationCount } from '@/data/selectors/activityAnswers';
import { getSelectedYearResource, getStudentHomeworksResourceSelector } from '@/data/selectors/studentActivities';
import { getJoinedStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { isDefaultContentModeEnabled, isSyllabusIntervalFromCurrentYear } from '@/model/syllabi/intervals';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useFeature, useGetState } from '@/store/hooks';
import { HomeChrome } from '../chrome/HomeChrome';
import { type HomeProps, useSelectedTab } from '../chrome/HomeRouteTab';
import { getStudentTabs, type StudentTabKey } from './getStudentTabs';
import { HomeworkIndexScene } from './homeworkIndex/HomeworkIndexScene';
import { SuggestionIndexScene } from './SuggestionIndexScene';
import { useFirstSyllabus } from './useFirstSyllabus';
import { useNewSubjects } from './useNewSubjects';
import { StudentWeekScene } from './week/StudentWeekScene';

const getHomeResources = (state: AppState) => {
  const interval = getSelectedSyllabusInterval(state);
  return [
    interval && getStudentHomeworksResourceSelector(interval)(state),
    getJoinedStudentGroupsResource(state),
    getRoleSyllabusIntervalsResource(state),
  ];
};

export function StudentHome({ navigator, initialTab }: HomeProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const segment = useContext(SegmentContext);
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const hasIntervals = useAppSelector((state) => Boolean(getRoleSyllabusIntervalsResource(state).data?.length));
  const readsDefaultContent = useAppSelector(({ user }) => isDefaultContentModeEnabled(interval, user));
  const homeworkNotificationCount = useAppSelector((state) =>
    interval ? getActivityNotificationCount(state, interval) : 0,
  );
  const hasPortfolio = useFeature('initial-segments/portfolio-mobile');
  const resources = useAppSelector(getHomeResources, areListsShallowEqual);
  const year = useAppSelector(getSelectedYearResource);
  const tabs = getStudentTabs({
    segment,
    hasContent: hasIntervals && !readsDefaultContent,
    isFromCurrentYear: isSyllabusIntervalFromCurrentYear(interval),
    homeworkNotificationCount,
  });
  const [selectedKey, select] = useSelectedTab(tabs, initialTab);

  useFirstSyllabus();
  useNewSubjects();

  const openTab = (key: StudentTabKey) => {
    select(key);
    const { connectionStatus, user } = getState();
    // This tab shows no activities, but the number on the tab beside it counts them.
    if (key === 'student-groups' && connectionStatus.isOnline) {
      fetchResources(compact(resources), dispatch, user, { isVisit: true }).catch(logError);
    }
    track(`Home - Opened ${key} tab`);
  };

  const renderScene = (key: StudentTabKey) => {
    switch (key) {
      case 'studentWeek':
        return <StudentWeekScene navigator={navigator} />;
      case 'homework':
        return interval ? <HomeworkIndexScene navigator={navigator} interval={interval} /> : null;
      case 'student-groups':
        return readsDefaultContent ? <SuggestionIndexScene navigator={navigator} /> : undefined;
      default:
        return undefined;
    }
  };

  const renderHome = () =>
    segment === 'initial' && !hasPortfolio ? (
      <MobileAccessBlocker
        featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
        handleExitButtonPress={() => dispatch(logout())}
      />
    ) : (
      <HomeChrome
        navigator={navigator}
        routeTabs={tabs}
        selectedKey={selectedKey}
        onTabSelected={openTab}
        renderScene={renderScene}
        showNewNavigationLayout={false}
      />
    );
  // The tabs wait neither for `resources` nor for `year`, the activities of the whole year. If a refresh of `resources`
  // fails, a notice says so.
  return (
    <>
      <FetchedBeside resources={{ year }} />
      <ResourceDependency resources={{ resources }} renderLoading={renderHome} renderError={renderHome}>
        {renderHome}
      </ResourceDependency>
    </>
  );
}

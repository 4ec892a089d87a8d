import { useEffect } from 'react';
import { logout } from '@/actions/login';
import { switchActiveRole } from '@/actions/profile';
import type { NameConfig } from '@/common/reports/track';
import { track } from '@/common/reports/track';
import { useAppDispatch, useAppSelector, useFeature } from '@/store/hooks';
import { HomeChrome } from '../chrome/HomeChrome';
import { type HomeProps, type HomeRouteTab, useSelectedTab } from '../chrome/HomeRouteTab';
import { profileTab } from '../chrome/profileTab';
import { CoordinatorMobileAccessBlocker } from './CoordinatorMobileAccessBlocker';
import { CoordinatorStudentGroupIndex } from './CoordinatorStudentGroupIndex';
import { CoordinatorSyllabusIndex } from './CoordinatorSyllabusIndex';
import { IntervalTab } from './IntervalTab';

type CoordinatorTabKey = 'syllabi' | 'students' | 'profile';

const tabs: HomeRouteTab<CoordinatorTabKey>[] = [
  { key: 'syllabi', title: 'Frentes', iconName: 'chart-box' },
  { key: 'students', title: 'Estudantes', iconName: 'account-box' },
  profileTab,
];

const events: Partial<Record<CoordinatorTabKey, NameConfig>> = {
  syllabi: { Mixpanel: 'Visibility - Open Syllabus Index Tab', Intercom: 'Opened syllabus index tab' },
  students: { Mixpanel: 'Visibility - Open Student Group Index Tab', Intercom: 'Opened student group index tab' },
};

export function CoordinatorHome({ navigator, initialTab }: HomeProps) {
  const dispatch = useAppDispatch();
  const isPhasedOut = useFeature('coordinator-mobile-phase_out');
  const isTeacherToo = useAppSelector(({ user }) => user.roles.includes('teacher'));
  const isDemonstration = useAppSelector(({ user }) => user.organizationCategory === 'demo');
  const [selectedKey, select] = useSelectedTab(tabs, initialTab);
  useEffect(() => {
    const names = selectedKey && events[selectedKey];
    if (names) track(names);
  }, [selectedKey]);

  if (isPhasedOut) {
    const becomeTeacher = () => {
      void dispatch(switchActiveRole('teacher'));
      const properties = { Role: 'teacher', 'Accessed From': 'CoordinatorMobileAccessBlocker' };
      track('Switch Role', properties);
    };
    return (
      <CoordinatorMobileAccessBlocker
        onLogoutButtonPress={() => dispatch(logout())}
        onSwitchToTeacherRoleButtonPress={isTeacherToo ? becomeTeacher : undefined}
      />
    );
  }

  const renderScene = (key: CoordinatorTabKey) => {
    switch (key) {
      case 'syllabi':
        return <IntervalTab title="Frentes" navigator={navigator} Content={CoordinatorSyllabusIndex} />;
      case 'students':
        return <IntervalTab title="Estudantes" navigator={navigator} Content={CoordinatorStudentGroupIndex} />;
      case 'profile':
        return undefined;
    }
  };
  return (
    <HomeChrome
      navigator={navigator}
      routeTabs={tabs}
      selectedKey={selectedKey}
      onTabSelected={select}
      renderScene={renderScene}
      showDemonstrationBar={isDemonstration}
    />
  );
}

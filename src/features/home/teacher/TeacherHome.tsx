import { useRef } from 'react';
import { track } from '@/common/reports/track';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector, useFeature } from '@/store/hooks';
import { HomeChrome } from '../chrome/HomeChrome';
import { type HomeProps, type HomeRouteTab, useSelectedTab } from '../chrome/HomeRouteTab';
import { profileTab } from '../chrome/profileTab';
import { CorrectionOverviewScene } from './CorrectionOverviewScene';

type TeacherTabKey = 'student-groups' | 'correction' | 'profile';
type TeacherTab = HomeRouteTab<TeacherTabKey>;

const studentGroups: TeacherTab = { key: 'student-groups', title: 'Turmas', iconName: 'account-multiple' };
const correction: TeacherTab = { key: 'correction', title: 'Correção', iconName: 'pencil' };

export function TeacherHome({ navigator, initialTab }: HomeProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const hasCorrectionTab = useFeature('correction-tab');
  const isDemonstration = useAppSelector(({ user }) => user.organizationCategory === 'demo');
  const isCurrent = isSyllabusIntervalCurrent(interval);
  const tabs = [studentGroups, ...(hasCorrectionTab && isCurrent ? [correction] : []), profileTab];
  const [selectedKey, select] = useSelectedTab(tabs, initialTab);

  const hasTrackedOpenCorrectionTab = useRef(false);
  const openTab = (key: TeacherTabKey) => {
    if (key === 'correction' && !hasTrackedOpenCorrectionTab.current) {
      hasTrackedOpenCorrectionTab.current = true;
      track('Home - Opened correction tab');
    }
    select(key);
  };

  const renderScene = (key: TeacherTabKey) => {
    if (key !== 'correction') return undefined;
    return interval ? <CorrectionOverviewScene navigator={navigator} interval={interval} /> : null;
  };
  return (
    <HomeChrome
      navigator={navigator}
      routeTabs={tabs}
      selectedKey={selectedKey}
      onTabSelected={openTab}
      renderScene={renderScene}
      showDemonstrationBar={isDemonstration}
    />
  );
}

import { useState } from 'react';
import { type ImageSourcePropType, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import folder from '@/img/folder.png';
import trumpet from '@/img/trumpet.png';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import { TabSelector } from '@/kit/lists/TabSelector';
import type { ScreenNavigator } from '@/kit/navigation';
import type { ClassroomActivityReport } from '@/model/records/activity';
import { FilteredReports } from './FilteredReports';

interface CorrectionOverviewProps {
  navigator: ScreenNavigator;
  teacherActivitiesToCorrect: ClassroomActivityReport[];
  teacherActivitiesFullyGraded: ClassroomActivityReport[];
  isRefreshing: boolean;
  performRefresh: () => void;
}

export interface EmptyTexts {
  image: ImageSourcePropType;
  title: string;
  subtitle: string;
}

const toDo: EmptyTexts = {
  image: trumpet,
  title: 'Não há atividades para corrigir',
  subtitle: 'As atividades encerradas e pendentes de correção aparecerão aqui.',
};
const done: EmptyTexts = {
  image: folder,
  title: 'Não há atividades corrigidas',
  subtitle: 'As atividades encerradas e corrigidas aparecerão aqui.',
};
const tabs = [{ title: 'Para corrigir' }, { title: 'Corrigidas' }];

export function CorrectionOverview({
  teacherActivitiesToCorrect,
  teacherActivitiesFullyGraded,
  ...list
}: CorrectionOverviewProps) {
  const [selectedIndex, selectTab] = useState(0);
  const isToDo = selectedIndex === 0;
  return (
    <View style={styles.screen}>
      <View style={[styles.statusBar, { height: getTopPadding() }]} />
      <TabSelector
        tabs={tabs}
        selectedIndex={selectedIndex}
        onChangeSelectedIndex={selectTab}
        markerColor={colors.BUTTON_BLUE_MEDIUM}
        tabTextStyle={styles.tab}
        selectedTabTextStyle={styles.selectedTab}
      />
      {/* With this key the filters are cleared whenever somebody changes the tab. */}
      <FilteredReports
        key={selectedIndex}
        {...list}
        reports={isToDo ? teacherActivitiesToCorrect : teacherActivitiesFullyGraded}
        emptyTexts={isToDo ? toDo : done}
      />
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  statusBar: { backgroundColor: colors.NEUTRAL_LIGHTEST },
  tab: { textTransform: 'none' },
  selectedTab: { color: colors.BUTTON_BLUE_MEDIUM },
});

import { type ReactNode, type Ref, useState } from 'react';
import { ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { Header } from '@/kit/headers/Header';
import { Context as GridContext } from '@/kit/layout/CenteredGrid';
import { TabSelector } from '@/kit/lists/TabSelector';

interface StudyGuidePageProps {
  /** Gets the scroll view of the plan while the plan is shown. */
  scrollView: Ref<ScrollViewInstance>;
  weekDropdownMenu: ReactNode;
  /** Absent for a week without a plan. */
  studyPlan?: ReactNode;
  studyGuideReport: ReactNode;
  onClose(): void;
}

/** One week: how it went, and its plan if there is one. */
export function StudyGuidePage(props: StudyGuidePageProps) {
  const { scrollView, weekDropdownMenu, studyPlan, studyGuideReport, onClose } = props;
  const isBig = useIsBigScreen();
  const hasPlan = studyPlan !== undefined;
  const [tab, selectTab] = useState(0);
  const [hadPlan, setHadPlan] = useState(hasPlan);
  if (hadPlan !== hasPlan) {
    setHadPlan(hasPlan);
    // A plan has appeared: it was just made, or belongs to another week. It is shown first, not the report.
    if (hasPlan) selectTab(0);
  }
  return (
    <GridContext value={{ contentMaxWidth: 1260, paddingHorizontal: isBig ? 32 : 16 }}>
      <View style={styles.page}>
        <Header
          align="left"
          bgColor={colors.NEUTRAL_DARKEST}
          leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
          rightComponent={weekDropdownMenu}
        >
          <Text accessibilityRole="header" maxFontSizeMultiplier={1.3} style={styles.title}>
            Plano de estudo
          </Text>
        </Header>
        {hasPlan && (
          <TabSelector
            containerStyle={styles.bar}
            markerColor={StudyGuideColors.ORANGE}
            onChangeSelectedIndex={selectTab}
            selectedIndex={tab}
            selectedTabTextStyle={styles.selectedLabel}
            tabs={tabs}
            tabTextStyle={styles.label}
            withDropShadow={false}
          />
        )}
        {hasPlan && tab === 0 ? <ScrollView ref={scrollView}>{studyPlan}</ScrollView> : studyGuideReport}
      </View>
    </GridContext>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_DARKEST, flex: 1 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 17 },
  bar: { backgroundColor: colors.NEUTRAL_DARKEST },
  tab: { flexBasis: '50%', flexGrow: 1, justifyContent: 'center' },
  label: { color: colors.NEUTRAL_MEDIUM, textTransform: 'none' },
  selectedLabel: { color: colors.NEUTRAL_LIGHTEST },
});

const tabs = [
  { key: 'study-plan', title: 'Plano de estudos', containerStyle: styles.tab },
  { key: 'report', title: 'Relatório', containerStyle: styles.tab },
];

import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { TabSelector } from '@/kit/lists/TabSelector';
import type { Syllabus } from '@/model/records/syllabus';

interface HomeworkBySyllabusChromeProps {
  /** In the order of the tabs. */
  syllabi: (Syllabus & { color: string })[];
  selectedSyllabusId: string;
  /** Keyed by syllabus id. */
  notificationCounts: Partial<Record<string, number>>;
  onSyllabusSelected(syllabusId: string): void;
  onBackButtonPress(): void;
  children: ReactNode;
}

/** A tab for each syllabus, with the number of activities that are due soon and not handed in. */
export function HomeworkBySyllabusChrome({
  syllabi,
  selectedSyllabusId,
  notificationCounts,
  onSyllabusSelected,
  onBackButtonPress,
  children,
}: HomeworkBySyllabusChromeProps) {
  const selectedIndex = syllabi.findIndex(({ id }) => id === selectedSyllabusId);
  const backgroundColor = syllabi[selectedIndex]?.color;
  const tabs = syllabi.map(({ id, title }) => ({
    key: id,
    title: title.toLocaleUpperCase(),
    count: notificationCounts[id],
  }));
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      <ToolbarHeader
        bgColor={backgroundColor}
        leftIcon={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBackButtonPress} />}
      >
        <Text accessibilityRole="header" maxFontSizeMultiplier={1.2} numberOfLines={1} style={styles.title}>
          Atividades
        </Text>
      </ToolbarHeader>
      <TabSelector
        tabs={tabs}
        selectedIndex={selectedIndex}
        onChangeSelectedIndex={(index) => onSyllabusSelected(tabs[index]?.key ?? selectedSyllabusId)}
        containerStyle={{ backgroundColor }}
        markerColor={colors.NEUTRAL_LIGHTEST}
        tabTextStyle={styles.tab}
        selectedTabTextStyle={styles.selectedTab}
        withDropShadow={false}
      />
      <View style={styles.body}>{children}</View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { flex: 1 },
  title: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    letterSpacing: -0.4,
    textAlign: 'center',
  },
  tab: { color: colors.HALF_FADED_WHITE },
  selectedTab: { color: colors.NEUTRAL_LIGHTEST },
  body: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
});

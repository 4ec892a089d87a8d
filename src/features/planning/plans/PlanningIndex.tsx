import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { isEmptyObject, sortBy } from 'es-toolkit';
import type { ComponentProps } from 'react';
import { FlatList, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BackButton } from '@/kit/buttons/iconButtons';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import { TopLevelPageHeader } from '@/kit/headers/TopLevelPageHeader';
import { useIsOnline } from '@/store/hooks';
import { SchoolYearTabSelector } from '@/ui/syllabi/SchoolYearTabSelector';
import { type ListedPlan, PlanningCard } from './PlanningCard';

const noPlans = 'Você ainda não tem planejamentos';

interface PlanningIndexProps extends Pick<ComponentProps<typeof PlanningCard>, 'interval'> {
  /** The plans of the selected school year. */
  syllabi: readonly ListedPlan[];
  selectedYearTagId: string | undefined;
  /** Tag ids, keyed by the name of their school year. */
  yearsToSelect: Readonly<Partial<Record<string, string>>>;
  onBack(): void;
  /** Exports the plans of a school unit together. Absent if plans can only be exported one by one. */
  onExport?: () => void;
  onSelectedYearChange(yearTagId: string): void;
  onSyllabusPress(syllabusId: string): void;
}

export function PlanningIndex({ interval, syllabi, selectedYearTagId, yearsToSelect, ...on }: PlanningIndexProps) {
  const isOnline = useIsOnline();
  return (
    <View style={styles.screen}>
      <TopLevelPageHeader
        leftIcon={<BackButton color={colors.NEUTRAL_XXDARK} onPress={on.onBack} testID="planning-index-back" />}
        rightIcon={on.onExport && <ExportChip onPress={on.onExport} />}
        title="Planejamentos"
      />
      {!isEmptyObject(yearsToSelect) && (
        <SchoolYearTabSelector
          onSelectedYearChange={on.onSelectedYearChange}
          selectedSchoolYearId={selectedYearTagId}
          yearsToSelect={yearsToSelect}
        />
      )}
      {syllabi.length === 0 ? (
        <EmptyScreenContent icon={<MaterialIcons name="library-books" />}>{noPlans}</EmptyScreenContent>
      ) : (
        <FlatList
          contentContainerStyle={styles.list}
          data={sortBy(syllabi, ['title'])}
          keyExtractor={idExtractor}
          renderItem={({ item }) => (
            <PlanningCard interval={interval} isOnline={isOnline} onPress={on.onSyllabusPress} syllabus={item} />
          )}
          showsVerticalScrollIndicator={false}
        />
      )}
    </View>
  );
}

/**
 * Ignores `style`: the header gives each icon a fixed width, which is too narrow for a word. It stands at the lower
 * end of its slot, since on iOS the status bar covers the upper one.
 */
const ExportChip = ({ onPress }: { onPress(): void; style?: unknown }) => (
  <View style={styles.chip}>
    <ChipButton label="Exportar" onPress={onPress} size="SMALL" type="TEXT_ONLY" />
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  list: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, paddingTop: 16, width: '100%' },
  chip: { height: 45, justifyContent: 'center', marginTop: 'auto' },
});

import { colors } from '@/common/styles/colors';
import { TabSelector } from '@/kit/lists/TabSelector';

interface SchoolYearTabSelectorProps {
  /** The ids of the school years, keyed by their names, in the order of the tabs. */
  yearsToSelect: Readonly<Partial<Record<string, string>>>;
  selectedSchoolYearId?: string | null;
  onSelectedYearChange: (schoolYearId: string) => void;
}

export function SchoolYearTabSelector({
  yearsToSelect,
  selectedSchoolYearId,
  onSelectedYearChange,
}: SchoolYearTabSelectorProps) {
  const ids = Object.values(yearsToSelect);
  return (
    <TabSelector
      tabs={Object.keys(yearsToSelect).map((name) => ({ title: name.toUpperCase() }))}
      selectedIndex={ids.indexOf(selectedSchoolYearId ?? '')}
      onChangeSelectedIndex={(index) => onSelectedYearChange(ids[index] ?? '')}
      markerColor={colors.BLUE}
      selectedTabTextStyle={{ color: colors.BLUE }}
    />
  );
}

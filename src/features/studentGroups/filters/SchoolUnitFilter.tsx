import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { HeaderChoice, TouchableToolbarHeader } from '@/kit/headers/TouchableToolbarHeader';
import { OptionsModalOpener } from '@/kit/modals/OptionsModalOpener';
import type { StudentGroup } from '@/model/records/studentGroup';
import { filterBySchoolUnit, getSchoolUnitOptions } from '@/model/studentGroups/schoolFilters';
import { useSelectedSchoolUnit } from './useSelectedSchool';

interface SchoolUnitFilterProps {
  /** A class that is in two of the user's syllabi is in the list twice. */
  studentGroups: StudentGroup[];
  disableFilter?: boolean;
  /** The user's own units: if there are any, no others can be chosen. */
  userUnitNames?: string[];
  children(shown: {
    studentGroups: StudentGroup[];
    isSchoolUnitFilterVisible: boolean;
    selectedSchoolUnit: string | null;
  }): ReactNode;
}

/** Narrows classes to one school unit, where they come from several. */
export function SchoolUnitFilter({
  studentGroups,
  disableFilter = false,
  userUnitNames,
  children,
}: SchoolUnitFilterProps) {
  const { selectedSchoolUnit, setSchoolUnit } = useSelectedSchoolUnit();
  const options = getSchoolUnitOptions(studentGroups, userUnitNames);
  const isVisible = !disableFilter && options.length > 1;
  if (isVisible) options.sort();
  const selected = selectedSchoolUnit || (options[0] ?? null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a later choice stays, whatever the classes become
  useEffect(() => {
    if (selected && !selectedSchoolUnit) setSchoolUnit(selected);
  }, [disableFilter]);

  if (!isVisible) {
    return children({ studentGroups, isSchoolUnitFilterVisible: false, selectedSchoolUnit: selected });
  }
  return (
    <View style={styles.filled}>
      <HeaderSelector
        onOptionPress={({ label }) => setSchoolUnit(label)}
        options={options.map((name) => ({ label: name, value: name }))}
        selectedValue={selected}
      />
      {children({
        studentGroups: filterBySchoolUnit(studentGroups, selected),
        isSchoolUnitFilterVisible: true,
        selectedSchoolUnit: selected,
      })}
    </View>
  );
}

interface Option {
  label: string;
  value: string;
}

interface HeaderSelectorProps {
  color?: string;
  options: Option[];
  onOptionPress: (option: Option) => void;
  selectedValue: string | null;
}

const HeaderSelector = ({ color, options, onOptionPress, selectedValue }: HeaderSelectorProps) => (
  <OptionsModalOpener onOptionPress={onOptionPress} options={options} upperCaseText value={selectedValue}>
    {(open) => (
      <TouchableToolbarHeader color={color} onHeaderPressed={open}>
        <HeaderChoice text={options.find(({ value }) => value === selectedValue)?.label} />
      </TouchableToolbarHeader>
    )}
  </OptionsModalOpener>
);

const styles = styleSheet.create({ filled: { flex: 1 } });

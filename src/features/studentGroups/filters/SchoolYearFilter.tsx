import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import type { StudentGroup } from '@/model/records/studentGroup';
import { getSchoolYearsOfGroups, getSchoolYearsOfStudents } from '@/model/studentGroups/schoolFilters';
import { getOrderedSchoolYearIds } from '@/model/studentGroups/schoolYearOrder';
import { multigradeSchoolYearId } from '@/model/tags/schoolYears';
import { SchoolYearTabSelector } from '@/ui/syllabi/SchoolYearTabSelector';
import { useSelectedSchoolYearId } from './useSelectedSchool';

interface FilterProps {
  disableFilter?: boolean;
}
interface Shown {
  isSchoolYearFilterVisible: boolean;
  selectedSchoolYearId: string;
}

interface SchoolYearFilterProps extends FilterProps {
  studentGroups: StudentGroup[];
  children(shown: Shown & { studentGroups: StudentGroup[] }): ReactNode;
}

/** Narrows classes to one school year. */
export const SchoolYearFilter = ({ studentGroups, disableFilter = false, children }: SchoolYearFilterProps) => (
  <SchoolYearTabs disableFilter={disableFilter} years={getSchoolYearsOfGroups(studentGroups)}>
    {(shown) =>
      children({
        ...shown,
        studentGroups: disableFilter
          ? studentGroups
          : studentGroups.filter(({ schoolYearId }) => schoolYearId === shown.selectedSchoolYearId),
      })
    }
  </SchoolYearTabs>
);

interface SchoolYearFilterByStudentsProps<Student> extends FilterProps {
  students: Student[];
  /** Adds a tab with the students of all years. */
  includeMultigradeSchoolYearId?: boolean;
  children(shown: Shown & { students: Student[] }): ReactNode;
}

/** Narrows students to one school year, by their tags. */
export const SchoolYearFilterByStudents = <Student extends { tagIds: string[] }>({
  students,
  disableFilter = false,
  includeMultigradeSchoolYearId = false,
  children,
}: SchoolYearFilterByStudentsProps<Student>) => (
  <SchoolYearTabs
    disableFilter={disableFilter}
    years={getSchoolYearsOfStudents(students, includeMultigradeSchoolYearId)}
  >
    {(shown) => {
      const { selectedSchoolYearId: chosen } = shown;
      const isWhole = disableFilter || chosen === multigradeSchoolYearId;
      return children({
        ...shown,
        students: isWhole ? students : students.filter(({ tagIds }) => tagIds.includes(chosen)),
      });
    }}
  </SchoolYearTabs>
);

interface SchoolYearTabsProps extends Required<FilterProps> {
  /** School year ids, keyed by name, in the order of the tabs. */
  years: Record<string, string>;
  children(shown: Shown): ReactNode;
}

function SchoolYearTabs({ disableFilter, years, children }: SchoolYearTabsProps) {
  const { selectedSchoolYearId, setSchoolYearId } = useSelectedSchoolYearId();
  const present = getOrderedSchoolYearIds(Object.values(years));
  const [first] = present;
  const isGone = !disableFilter && first !== undefined && !present.includes(selectedSchoolYearId);
  useEffect(() => {
    if (isGone && first) setSchoolYearId(first);
  }, [isGone, first, setSchoolYearId]);

  if (disableFilter) return children({ isSchoolYearFilterVisible: false, selectedSchoolYearId });
  return (
    <View style={styles.filled}>
      <SchoolYearTabSelector
        onSelectedYearChange={setSchoolYearId}
        selectedSchoolYearId={selectedSchoolYearId}
        yearsToSelect={years}
      />
      {children({ isSchoolYearFilterVisible: true, selectedSchoolYearId })}
    </View>
  );
}

const styles = styleSheet.create({ filled: { flex: 1 } });

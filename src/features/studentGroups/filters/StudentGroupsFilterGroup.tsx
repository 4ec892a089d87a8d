import type { ReactNode } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import type { StudentGroup } from '@/model/records/studentGroup';
import { SchoolUnitFilter } from './SchoolUnitFilter';
import { SchoolYearFilter } from './SchoolYearFilter';

interface StudentGroupsFilterGroupProps {
  studentGroups: StudentGroup[];
  userUnitNames?: string[];
  disableSchoolUnit?: boolean;
  disableSchoolYear?: boolean;
  children(shown: {
    filteredStudentGroupIds: string[];
    isStudentGroupFilterVisible: boolean;
    selectedSchoolUnit: string | null;
    selectedSchoolYearId: string;
  }): ReactNode;
}

/** Narrows classes to one school unit and one school year. */
export const StudentGroupsFilterGroup = ({
  studentGroups,
  userUnitNames,
  disableSchoolUnit,
  disableSchoolYear,
  children,
}: StudentGroupsFilterGroupProps) => (
  <View style={styles.filled}>
    <SchoolUnitFilter studentGroups={studentGroups} userUnitNames={userUnitNames} disableFilter={disableSchoolUnit}>
      {(ofUnit) => (
        <SchoolYearFilter studentGroups={ofUnit.studentGroups} disableFilter={disableSchoolYear}>
          {(ofYear) =>
            children({
              filteredStudentGroupIds: ofYear.studentGroups.map(({ id }) => id),
              isStudentGroupFilterVisible: ofUnit.isSchoolUnitFilterVisible || ofYear.isSchoolYearFilterVisible,
              selectedSchoolUnit: ofUnit.selectedSchoolUnit,
              selectedSchoolYearId: ofYear.selectedSchoolYearId,
            })
          }
        </SchoolYearFilter>
      )}
    </SchoolUnitFilter>
  </View>
);

const styles = styleSheet.create({ filled: { flex: 1 } });

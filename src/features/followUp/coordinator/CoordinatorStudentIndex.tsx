import { type ComponentProps, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/kit/buttons/iconButtons';
import { Header } from '@/kit/headers/Header';
import { TabSelector } from '@/kit/lists/TabSelector';
import type { StudentWithDeliveries } from '@/model/students/deliveries';
import { StudentDeliveryList } from '../StudentDeliveryList';

interface CoordinatorStudentIndexProps extends Omit<ComponentProps<typeof StudentDeliveryList>, 'students'> {
  yearName: string;
  initialStudentGroupName?: string;
  /** Absent for a school year without students. */
  studentsByGroupName: ReadonlyMap<string, StudentWithDeliveries[]> | undefined;
  onBack(): void;
}

const noStudents: StudentWithDeliveries[] = [];

/** A tab for each class. If the chosen class is gone, the list is empty. */
export function CoordinatorStudentIndex({
  yearName,
  initialStudentGroupName,
  studentsByGroupName,
  onBack,
  ...list
}: CoordinatorStudentIndexProps) {
  const [chosenName, choose] = useState(initialStudentGroupName);
  const names = [...(studentsByGroupName?.keys() ?? [])].sort();
  const selectedName = chosenName ?? names[0] ?? '';
  return (
    <View style={styles.screen} testID="student-overview-container">
      <Header leftComponent={<BackButton color={colors.NEUTRAL_XXDARK} onPress={onBack} />}>
        {`Estudantes - ${yearName}`}
      </Header>
      <TabSelector
        markerColor={colors.BLUE_TWO}
        onChangeSelectedIndex={(index) => choose(names[index])}
        selectedIndex={names.indexOf(selectedName)}
        tabs={names.map((title) => ({ title }))}
      />
      <View style={styles.body} testID="coordinator-student-index-content">
        <StudentDeliveryList
          key={selectedName} // so that the list of another class starts at the top
          {...list}
          students={studentsByGroupName?.get(selectedName) ?? noStudents}
        />
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  body: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
});

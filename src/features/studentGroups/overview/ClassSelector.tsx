/*
 * Shows the current class in the header and opens a sheet with the classes to switch to. The only
 * state kept here is whether the sheet is open; the choice itself goes up through `onChoose` and
 * comes back as new `syllabus` and `studentGroup` props. The sheet works with plain values, so
 * `classChoiceToValue` and `valueToClassChoice` have to stay each other's inverse.
 */
import { useMemo, useState } from 'react';
import { colors } from '@/common/styles/colors';
import { BackButton } from '@/kit/buttons/iconButtons';
import { BottomCategorizedOptionsModal } from '@/kit/modals/BottomCategorizedOptionsModal';
import type { ScreenNavigator } from '@/kit/navigation';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import {
  type ClassChoice,
  classChoiceToValue,
  getClassOptionsBySchoolYear,
  valueToClassChoice,
} from '@/model/studentGroups/classOptions';
import {
  areStudentGroupsFromMultipleSchoolUnits,
  getSyllabiStudentGroups,
} from '@/model/studentGroups/studentGroupUtils';
import { useIsStudent } from '@/store/hooks';
import { ChooseSyllabusHeader } from '@/ui/syllabi/ChooseSyllabusHeader';

type SyllabusOfClasses = Syllabus & Pick<JoinedSyllabus, 'subjects'> & { color: string };

interface ClassSelectorProps {
  navigator: ScreenNavigator;
  syllabi: SyllabusOfClasses[];
  studentGroupsById: Record<string, StudentGroup>;
  syllabus: SyllabusOfClasses;
  studentGroup: StudentGroup;
  onChoose: (choice: ClassChoice) => void;
}

/** Names the class on screen, and lists those to switch to. */
export function ClassSelector({
  navigator,
  syllabi,
  studentGroupsById,
  syllabus,
  studentGroup,
  onChoose,
}: ClassSelectorProps) {
  const isStudent = useIsStudent();
  const [isOpen, setOpen] = useState(false);
  // Looks at the classes of all the syllabi, not just the current one, since the unit matters as
  // soon as the list mixes units.
  const isSchoolChain = useMemo(
    () => areStudentGroupsFromMultipleSchoolUnits(getSyllabiStudentGroups(syllabi, studentGroupsById)),
    [syllabi, studentGroupsById],
  );
  const options = useMemo(
    () => getClassOptionsBySchoolYear(syllabi, studentGroupsById, { isStudent, current: studentGroup }),
    [syllabi, studentGroupsById, isStudent, studentGroup],
  );
  // Empty for a class without a unit, so no stray dash appears. With the unit "Centro" a teacher
  // reads "6º A - Centro - Ciências 6º ano", and the sheet is titled "Trocar de Turma - Centro".
  const unit = isSchoolChain && studentGroup.schoolUnit ? ` - ${studentGroup.schoolUnit}` : '';
  // For students the subject comes first and the unit is left out, as in "Ciências 6º ano - 6º A".
  const text = isStudent
    ? `${syllabus.title} - ${studentGroup.name}`
    : `${studentGroup.name}${unit} - ${syllabus.title}`;
  return (
    <>
      <ChooseSyllabusHeader
        color={syllabus.color}
        leftIcon={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={() => navigator.pop()} />}
        onSelectorPressed={() => setOpen(true)}
        text={text}
      />
      <BottomCategorizedOptionsModal
        categoriesWithOptions={options}
        onHide={() => setOpen(false)}
        onPressOption={(value) => {
          onChoose(valueToClassChoice(value));
          setOpen(false);
        }}
        selectedOption={classChoiceToValue({ syllabusId: syllabus.id, studentGroupId: studentGroup.id })}
        title={`Trocar de ${isStudent ? 'Matéria' : `Turma${unit}`}`}
        visible={isOpen}
      />
    </>
  );
}

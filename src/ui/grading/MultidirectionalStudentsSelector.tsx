import { MultidirectionalSelector } from '@/kit/forms/MultidirectionalSelector';
import type { Member } from '@/model/records/people';

interface MultidirectionalStudentsSelectorProps {
  /** In the order in which the selector offers them. */
  students: readonly Pick<Member, 'membershipId' | 'name'>[];
  /** Null for the whole class. */
  currentStudentId: string | null;
  onSelectedStudentChange(membershipId: string | null): void;
}

/** Whose answers are shown: those of the whole class, or of one student after the other. */
export const MultidirectionalStudentsSelector = ({
  students,
  currentStudentId,
  onSelectedStudentChange,
}: MultidirectionalStudentsSelectorProps) => (
  <MultidirectionalSelector
    currentOptionIndex={students.findIndex(({ membershipId }) => membershipId === currentStudentId) + 1}
    onOptionIndexChange={(index) => onSelectedStudentChange(students[index - 1]?.membershipId ?? null)}
    options={[
      { label: 'Toda a turma', value: 'all' },
      ...students.map(({ name, membershipId }) => ({ label: name, value: membershipId })),
    ]}
  />
);

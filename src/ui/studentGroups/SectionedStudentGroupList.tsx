import { StudentGroupSections, type StudentGroupSectionsProps } from './StudentGroupSections';
import type { StudentGroupItem } from './selectAll';
import { useIsSchoolChain } from './useIsSchoolChain';

/** The classes of a teacher in sections around the current one. */
export const SectionedStudentGroupList = <Item extends StudentGroupItem>(
  props: Omit<StudentGroupSectionsProps<Item>, 'isSchoolChain'>,
) => <StudentGroupSections {...props} isSchoolChain={useIsSchoolChain()} />;

import { StudentGroupSections, type StudentGroupSectionsProps } from './StudentGroupSections';
import type { StudentGroupItem } from './selectAll';
import { useIsSchoolChain } from './useIsSchoolChain';

/** `StudentGroupSections` that finds out by itself whether the classes come from several school units. */
export const SectionedStudentGroupList = <Item extends StudentGroupItem>(
  props: Omit<StudentGroupSectionsProps<Item>, 'isSchoolChain'>,
) => <StudentGroupSections {...props} isSchoolChain={useIsSchoolChain()} />;

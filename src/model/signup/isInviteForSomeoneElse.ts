import { checkTwoStringsSimilarity } from '@/common/stringUtils';
import type { TagData } from '../records/tags';
import { areSchoolYearsEqualOrSuccessive, isSchoolUnitTag, isSchoolYearTag } from '../tags/tagUtils';

interface Account {
  fullName?: string | null;
  tags?: readonly (TagData | undefined)[] | null;
}

interface Invite {
  fullName: string;
  schoolUnit?: TagData | null;
  schoolYear?: TagData | null;
}

/**
 * Whether an invitation seems to be meant for another person than the owner of the account. A name, unit or school year
 * that is missing on one side is not compared.
 */
export function isInviteForSomeoneElse({ fullName, tags }: Account, invite: Invite): boolean {
  const unit = tags?.find(isSchoolUnitTag);
  const year = tags?.find(isSchoolYearTag);
  const hasOtherName = !!fullName && !!invite.fullName && !checkTwoStringsSimilarity(fullName, invite.fullName, 0.3);
  const hasOtherUnit = !!unit && !!invite.schoolUnit && unit.id !== invite.schoolUnit.id;
  const hasOtherYear = !!year && !!invite.schoolYear && !areSchoolYearsEqualOrSuccessive(year.id, invite.schoolYear.id);
  return hasOtherName || hasOtherUnit || hasOtherYear;
}

/*
 * Finds the school year and class among tags and filters members by tag. The lookup for the
 * logged-in user is memoized on its two arguments, so the same user and tag record give the same
 * result object again.
 */
import { lruMemoize } from 'reselect';
import type { User } from '@/model/models/User';
import type { Member } from '@/model/records/people';
import type { TagData } from '@/model/records/tags';
import { getStudentGroupShortName, isSchoolClassTag, isSchoolYearTag, type TagsById } from '@/model/tags/tagUtils';

/** The student's school year and class, either of which may be missing; null for others than students. */
export const getStudentGroupTagsFromLoggedUser = lruMemoize((user: User, tagsById: TagsById) =>
  user.isStudent() ? findYearAndClass(user.tagIds.map((id) => tagsById[id])) : null,
);

export function getYearAndClassName(tags: readonly (TagData | undefined)[]) {
  const [year, schoolClass] = findYearAndClass(tags);
  // A short name needs both tags; with only one the result is null.
  return year && schoolClass ? getStudentGroupShortName([year, schoolClass]) : null;
}

function findYearAndClass(tags: readonly (TagData | undefined)[]) {
  // The first tag of each kind wins, and undefined entries may be among the tags.
  return [tags.find(isSchoolYearTag), tags.find(isSchoolClassTag)] as const;
}

export function filterMembersByTagId<M extends Pick<Member, 'tagIds'>>(
  members: readonly M[],
  tagId: string,
  includeUntagged = false,
) {
  // Members with other tags stay out even if `includeUntagged` is set.
  return members.filter(({ tagIds }) => tagIds.includes(tagId) || (includeUntagged && tagIds.length === 0));
}

/** The same text for lists that hold the same ids, in any order: to find a class by its tags. */
export function tagSetKey(tagIds: readonly string[] | null | undefined) {
  return [...new Set(tagIds)].sort().join();
}

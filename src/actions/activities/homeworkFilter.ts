/** `selectedFilterKey` is the `key` of one of `availableHomeworkFilters`. */
export const selectHomeworkFilterKey = (selectedFilterKey: string) =>
  ({ type: 'SELECT_HOMEWORK_VISIBILITY_FILTER', selectedFilterKey }) as const;

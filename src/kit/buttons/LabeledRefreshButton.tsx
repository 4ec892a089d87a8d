/** Draws nothing on phones: there people pull a list to refresh it. */
export const LabeledRefreshButton = (_: { onClick: () => void; isRefreshing: boolean }) => null;

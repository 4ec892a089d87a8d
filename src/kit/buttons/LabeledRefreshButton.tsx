/** Phones refresh by pulling the list: they draw no button for it. */
export const LabeledRefreshButton = (_: { onClick: () => void; isRefreshing: boolean }) => null;

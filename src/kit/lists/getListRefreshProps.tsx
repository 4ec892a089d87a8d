import { RefreshControl } from './RefreshControl';

type Refresh = {
  /** Null: the screen takes no pull to refresh. */
  onRefresh?: (() => void) | null;
  refreshing?: boolean;
  progressViewOffset?: number;
};

/** The properties that let a list be pulled to refresh. */
export function getListRefreshProps({ onRefresh, refreshing, progressViewOffset }: Refresh) {
  if (onRefresh === null || (!onRefresh && refreshing === undefined)) return {};
  if (!onRefresh && !refreshing) return { refreshControl: undefined };
  return {
    refreshControl: (
      <RefreshControl onRefresh={onRefresh} refreshing={!!refreshing} progressViewOffset={progressViewOffset} />
    ),
  };
}

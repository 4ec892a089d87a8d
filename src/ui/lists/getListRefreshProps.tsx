import { outage } from '@/data/resources/outage';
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
  const ask =
    onRefresh &&
    (() => {
      outage.end();
      onRefresh();
    });
  return {
    refreshControl: (
      <RefreshControl onRefresh={ask} refreshing={!!refreshing} progressViewOffset={progressViewOffset} />
    ),
  };
}

import type { RefreshControlProps, StyleProp, ViewStyle } from 'react-native';
import { RefreshControl } from './RefreshControl';

/** Pull to refresh, for screens that also run as a web page with a button in its header. */
export const HeaderRefreshButton = ({
  headerStyle: _,
  ...control
}: RefreshControlProps & { headerStyle?: StyleProp<ViewStyle> }) => <RefreshControl {...control} />;

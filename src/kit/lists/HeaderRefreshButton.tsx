import type { RefreshControlProps, StyleProp, ViewStyle } from 'react-native';
import { RefreshControl } from './RefreshControl';

/** Pull to refresh. `headerStyle` does nothing: only the web app, another program, has this button in its header. */
export const HeaderRefreshButton = ({
  headerStyle: _,
  ...control
}: RefreshControlProps & { headerStyle?: StyleProp<ViewStyle> }) => <RefreshControl {...control} />;

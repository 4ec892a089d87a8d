import { type RefreshControlProps, RefreshControl as ToolkitControl } from 'react-native';
import { Platform } from '@/platform/Platform';
import { usePull } from './usePull';

/**
 * iPhones push the list down to show the spinner, also where somebody is reading or about to press: there it tells only
 * of the refresh that was pulled for.
 */
export function RefreshControl({ refreshing, onRefresh, ...props }: RefreshControlProps) {
  const [isPulled, pull] = usePull(refreshing, onRefresh);
  return <ToolkitControl {...props} onRefresh={pull} refreshing={isPulled || (refreshing && Platform.OS !== 'ios')} />;
}

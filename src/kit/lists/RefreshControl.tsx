import { type RefreshControlProps, RefreshControl as ToolkitControl } from 'react-native';
import { Platform } from '@/platform/Platform';
import { usePull } from './usePull';

/**
 * iPhones push the list down to show the spinner, which disturbs people who read it or are about to press. So on
 * iPhones the spinner shows only for a refresh that somebody has pulled for.
 */
export function RefreshControl({ refreshing, onRefresh, ...props }: RefreshControlProps) {
  const [isPulled, pull] = usePull(refreshing, onRefresh);
  return <ToolkitControl {...props} onRefresh={pull} refreshing={isPulled || (refreshing && Platform.OS !== 'ios')} />;
}

import { useEffect, useState } from 'react';
import { type RefreshControlProps, RefreshControl as ToolkitControl } from 'react-native';
import { Platform } from '@/platform/Platform';

/**
 * iPhones push the list down to show the spinner, also where somebody is reading or about to press: there it tells only
 * of the refresh that was pulled for.
 */
export function RefreshControl({ refreshing, onRefresh, ...props }: RefreshControlProps) {
  const [isPulled, setPulled] = useState(false);
  useEffect(() => {
    if (refreshing) return () => setPulled(false);
  }, [refreshing]);
  return (
    <ToolkitControl
      {...props}
      onRefresh={() => {
        setPulled(true);
        onRefresh?.();
      }}
      refreshing={refreshing && (isPulled || Platform.OS !== 'ios')}
    />
  );
}

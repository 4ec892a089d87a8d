import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { unseenMs } from '@/kit/contexts/DialogContext';
import type { Stop } from '@/platform/listeners';

/** After each change of screen: the second half of a double tap would press what the first half has uncovered. */
export function TouchShield({ onChange }: { onChange(run: () => void): Stop }): ReactNode {
  const [isUp, setUp] = useState(false);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = onChange(() => {
      clearTimeout(timer);
      setUp(true);
      timer = setTimeout(() => setUp(false), unseenMs);
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [onChange]);
  return isUp && <View collapsable={false} style={StyleSheet.absoluteFill} testID="touch-shield" />;
}

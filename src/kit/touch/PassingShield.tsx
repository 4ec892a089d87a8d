import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { unseenMs } from '../contexts/DialogContext';

/**
 * Covers something new for a moment, until people have seen it: the second half of a double tap would press what the
 * first half has uncovered. It covers only once: for each new page its owner gives it another `key`.
 */
export function PassingShield() {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), unseenMs);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <View collapsable={false} style={StyleSheet.absoluteFill} testID="touch-shield" />;
}

import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { unseenMs } from '../contexts/DialogContext';

/**
 * Lies over what has just come, as long as nobody has seen it: the second half of a double tap would press there what the
 * first half has uncovered. What comes next needs another key.
 */
export function PassingShield() {
  const [isUp, setUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUp(false), unseenMs);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <View collapsable={false} style={StyleSheet.absoluteFill} testID="touch-shield" />;
}

import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { makeConfetti } from './confettiAnimation';

interface ConfettiProps {
  pieceCount: number;
  /** Starts again when all has fallen. */
  loop?: boolean;
}

/** Falls over all of its parent, and lets every touch through. */
export function Confetti({ pieceCount, loop }: ConfettiProps) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const animation = useMemo(() => makeConfetti(pieceCount, width, height), [pieceCount, width, height]);
  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
      testID="confetti"
    >
      {width > 0 && <VectorAnimation loop={loop} playing source={animation} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

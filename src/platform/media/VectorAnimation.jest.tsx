import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import { useAnimationEnd } from './useAnimationEnd';
import type { VectorAnimationProps } from './VectorAnimation';

export function VectorAnimation(props: VectorAnimationProps): ReactNode {
  const { playing, loop, style } = props;
  const end = useAnimationEnd(props);
  useEffect(() => {
    if (playing && !loop) end();
  }, [playing, loop, end]);
  return <View style={style} />;
}

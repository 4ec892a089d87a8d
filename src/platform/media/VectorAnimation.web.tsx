import { type DotLottie, DotLottieReact, setWasmUrl } from '@lottiefiles/dotlottie-react';
// Served with the app: the package would load the player from a public server.
import player from '@lottiefiles/dotlottie-web/dist/dotlottie-player.wasm';
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { useAnimationEnd } from './useAnimationEnd';
import type { VectorAnimationProps } from './VectorAnimation';

setWasmUrl(player);

export function VectorAnimation(props: VectorAnimationProps): ReactNode {
  const { source, playing, loop = false, frames, style } = props;
  // Made only once for each `source`: the player starts over when it gets a new object.
  const data = useMemo(() => ({ ...source }), [source]);
  const [animation, setAnimation] = useState<DotLottie | null>(null);
  const end = useAnimationEnd(props);
  useEffect(() => {
    animation?.addEventListener('complete', end);
    animation?.addEventListener('loadError', end);
  }, [animation, end]);
  useEffect(() => {
    const follow = () => (playing ? animation?.play() : animation?.pause());
    follow();
    animation?.addEventListener('load', follow);
    return () => animation?.removeEventListener('load', follow);
  }, [animation, playing]);
  return (
    <View style={style}>
      <DotLottieReact
        data={data}
        loop={loop}
        segment={frames}
        dotLottieRefCallback={setAnimation}
        style={{ width: '100%', height: '100%' }}
      />
    </View>
  );
}

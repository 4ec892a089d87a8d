import { isEqual } from 'es-toolkit';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, type TextStyle, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';

interface CarouselText {
  text: string;
  opacity?: number;
}

interface TextCarouselProps {
  values: readonly CarouselText[];
  selectedIndex: number;
  /** "indexBased" goes up to a later text, and down to an earlier one. */
  animationType: 'up' | 'down' | 'indexBased';
  /** How far the texts travel, in points. */
  animationOffset?: number;
  textStyle?: StyleProp<TextStyle>;
}

const nothing: CarouselText = { text: '' };

/** A text that slides and fades from one value to the next. */
export function TextCarousel({
  values,
  selectedIndex,
  animationType,
  animationOffset = 0,
  textStyle,
}: TextCarouselProps) {
  const selected = values[selectedIndex] ?? nothing;
  const [shown, show] = useState(() => ({
    index: selectedIndex,
    incoming: selected,
    outgoing: selected,
    /** Null before the first change: until then the outgoing text is the one to read. */
    direction: null as 'up' | 'down' | null,
    progress: new Animated.Value(0),
  }));
  if (shown.index !== selectedIndex || !isEqual(shown.incoming, selected)) {
    const byIndex = selectedIndex > shown.index ? 'up' : 'down';
    show({
      index: selectedIndex,
      incoming: selected,
      outgoing: shown.incoming,
      direction: animationType === 'indexBased' ? byIndex : animationType,
      progress: new Animated.Value(0),
    });
  }

  const { incoming, outgoing, direction, progress } = shown;
  useEffect(() => {
    if (!direction) return;
    const slide = Animated.timing(progress, { toValue: 1, duration: 300, useNativeDriver: true });
    slide.start();
    return () => slide.stop();
  }, [direction, progress]);

  const way = { up: -animationOffset, down: animationOffset, still: 0 }[direction ?? 'still'];
  const between = (from: number, to: number) => progress.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
  return (
    <View style={styles.box}>
      <Animated.Text
        aria-hidden={direction !== null}
        style={[
          styles.text,
          textStyle,
          { opacity: between(outgoing.opacity ?? 1, 0), transform: [{ translateY: between(0, way) }] },
        ]}
        testID="valueOut"
      >
        {outgoing.text}
      </Animated.Text>
      <Animated.Text
        aria-hidden={direction === null}
        style={[
          styles.text,
          textStyle,
          styles.over,
          { opacity: between(0, incoming.opacity ?? 1), transform: [{ translateY: between(-way, 0) }] },
        ]}
        testID="valueIn"
      >
        {incoming.text}
      </Animated.Text>
    </View>
  );
}

const styles = styleSheet.create({
  // The incoming text lies over the outgoing one, and may be wider.
  box: { alignSelf: 'stretch' },
  text: { textAlign: 'center' },
  over: { left: 0, position: 'absolute', right: 0, top: 0 },
});

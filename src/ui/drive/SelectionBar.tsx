import { useContext, useEffect, useState } from 'react';
import { Animated, Easing, Text } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { SafeAreaInsetsContext } from '@/kit/contexts/SafeAreaInsetsContext';

const HEIGHT = 60;

interface SelectionBarProps {
  count: number;
  onClear(): void;
}

/** Comes up from below while something is selected. */
export function SelectionBar({ count, onClear }: SelectionBarProps) {
  const isShown = count > 0;
  const way = HEIGHT + useContext(SafeAreaInsetsContext).bottom;
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const slide = Animated.timing(shown, {
      toValue: isShown ? 1 : 0,
      duration: isShown ? 400 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: true,
    });
    slide.start();
    return () => slide.stop();
  }, [isShown, shown]);
  const translateY = shown.interpolate({ inputRange: [0, 1], outputRange: [0, -way] });
  const noun = pluralize(count, 'arquivo', 'arquivos');
  return (
    <Animated.View
      aria-hidden={!isShown}
      pointerEvents={isShown ? 'auto' : 'none'}
      style={[styles.bar, { bottom: -way, transform: [{ translateY }] }]}
    >
      <CloseButton
        accessibilityLabel="Limpar seleção"
        color={colors.NEUTRAL_LIGHTEST}
        disabled={!isShown}
        onPress={onClear}
        testID="clear-button"
      />
      <Text accessibilityLiveRegion="polite" style={styles.count}>
        {`${count} ${noun} ${pluralize(count, 'selecionado', 'selecionados')}`}
      </Text>
    </Animated.View>
  );
}

const styles = styleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: colors.BLUE,
    flexDirection: 'row',
    height: HEIGHT,
    left: 0,
    position: 'absolute',
    right: 0,
  },
  count: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 16 },
});

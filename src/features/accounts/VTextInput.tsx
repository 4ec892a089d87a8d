import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Animated, TextInput, type TextInputInstance, type TextInputProps, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSpoken } from '@/kit/feedback/LiveText';
import { noBrowserOutline } from '@/kit/noBrowserOutline';
import { useLineInView } from '@/kit/typing/useLineInView';

type VTextInputProps = Omit<TextInputProps, 'placeholderTextColor' | 'ref'> & {
  placeholderTextColor?: string;
  placeholderTextFocusColor?: string;
  placeholderTextErrorColor?: string;
  underlineColor?: string;
  underlineFocusColor?: string;
  underlineErrorColor?: string;
  hasError?: boolean;
  /** Keeps the caret at the end of the text, so that no part of it can be selected. */
  disableCopying?: boolean;
  ref?: Ref<{ focus(): void }>;
};

/** An underlined input for dark screens. Its placeholder moves up and stays as the label, which also shows errors. */
export function VTextInput({
  value,
  placeholder,
  placeholderTextColor = colors.NEUTRAL_LIGHTEST,
  placeholderTextFocusColor = colors.GOLD,
  placeholderTextErrorColor = colors.HIGHLIGHT_YELLOW,
  underlineColor = colors.NEUTRAL_LIGHTEST,
  underlineFocusColor = colors.GOLD,
  underlineErrorColor = colors.RED,
  hasError = false,
  disableCopying = false,
  underlineColorAndroid = colors.TRANSPARENT,
  style,
  onFocus,
  onBlur,
  ref,
  ...input
}: VTextInputProps) {
  useSpoken((hasError && placeholder) || '');
  const [isFocused, setFocused] = useState(false);
  const { area } = useLineInView(isFocused);
  const [isRaised, setRaised] = useState(!!value);
  const [position] = useState(() => new Animated.Value(value ? 1 : 0));
  const inner = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => ({ focus: () => inner.current?.focus() }));

  // The form can also fill in a text, even right after the field was left. The label must make room for it.
  if (value && !isRaised) setRaised(true);
  useEffect(() => {
    // The native driver can't animate the size of letters.
    const move = Animated.timing(position, { toValue: isRaised ? 1 : 0, duration: 150, useNativeDriver: false });
    move.start();
    return () => move.stop();
  }, [isRaised, position]);

  const underline = hasError ? underlineErrorColor : isRaised ? underlineFocusColor : underlineColor;
  const raisedColor = hasError
    ? placeholderTextErrorColor
    : isRaised
      ? placeholderTextFocusColor
      : placeholderTextColor;

  const label = {
    bottom: position.interpolate({ inputRange: [0, 1], outputRange: [6, 32] }),
    color: position.interpolate({ inputRange: [0, 1], outputRange: [placeholderTextColor, raisedColor] }),
    fontSize: position.interpolate({ inputRange: [0, 1], outputRange: [16, 12] }),
  };
  const end = disableCopying && value !== undefined ? value.length : null;

  return (
    <View {...area} style={[styles.container, { borderBottomColor: underline }]}>
      {!!placeholder && (
        <View style={styles.labelBox} pointerEvents="none">
          <Animated.Text
            accessibilityLiveRegion={hasError ? 'polite' : 'none'}
            allowFontScaling={input.allowFontScaling}
            style={[styles.label, style, label]}
          >
            {placeholder}
          </Animated.Text>
        </View>
      )}
      <TextInput
        accessibilityLabel={placeholder}
        {...input}
        ref={inner}
        value={value}
        underlineColorAndroid={underlineColorAndroid}
        selection={end === null ? undefined : { start: end, end }}
        style={style ?? styles.input}
        onFocus={(event) => {
          setFocused(true);
          setRaised(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          if (!value) setRaised(false);
          onBlur?.(event);
        }}
      />
    </View>
  );
}

const styles = styleSheet.create({
  container: { alignSelf: 'stretch', borderBottomWidth: 1, paddingTop: 10 },
  labelBox: { bottom: 0, height: 48, left: 0, paddingTop: 10, position: 'absolute', width: 300 },
  label: { backgroundColor: colors.TRANSPARENT, fontFamily: 'Lato-Regular', position: 'absolute' },
  input: {
    ...noBrowserOutline,
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    height: 40,
    lineHeight: 25,
    // Android's own padding would leave no room for the lower ends of letters.
    padding: 0,
  },
});

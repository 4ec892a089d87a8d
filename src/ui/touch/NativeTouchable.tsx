import { type ReactElement, useEffect, useRef } from 'react';
import { TouchableOpacity, type TouchableOpacityProps, View, type ViewProps } from 'react-native';
import { logErrorIf } from '@/common/reports/log';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { RippleTouchable } from './RippleTouchable';

type NativeTouchableProps = Omit<TouchableOpacityProps, 'onPress' | 'children' | 'style'> & {
  onPress?: () => void;
  /** Presses that come sooner after the last accepted one are dropped. In ms. */
  minWaitBetweenClicks?: number;
  /** Without it the handler waits for the next frame, so that the press is seen first. */
  fireOnPressImmediately?: boolean;
  /** Android draws the ripple over the content instead of behind it. */
  useForeground?: boolean;
  /** One plain view: Android turns it into the touchable itself. */
  children: ReactElement<ViewProps>;
};

export function NativeTouchable({
  onPress,
  minWaitBetweenClicks = 0,
  fireOnPressImmediately,
  activeOpacity = 0.5,
  delayPressIn = 100,
  children,
  ...props
}: NativeTouchableProps) {
  const lastPress = useRef<number | null>(null);
  const isPlainView = children.type === View;
  useEffect(() => {
    logErrorIf(!isPlainView, 'The NativeTouchable child must be a View for it to work on Android');
  }, [isPlainView]);

  const handlePress = () => {
    const now = performance.now();
    if (lastPress.current !== null && now - lastPress.current < minWaitBetweenClicks) return;
    lastPress.current = now;
    if (!onPress) return;
    if (fireOnPressImmediately) onPress();
    else requestAnimationFrame(onPress);
  };

  const touch = { ...props, activeOpacity, delayPressIn, onPress: handlePress };
  if (Platform.OS !== 'ios') return <RippleTouchable {...touch}>{children}</RippleTouchable>;
  // A box of its own around the child, which would not be held within the parent's width.
  return (
    <TouchableOpacity {...touch} style={styles.box}>
      {children}
    </TouchableOpacity>
  );
}

const styles = styleSheet.create({ box: { maxWidth: '100%' } });

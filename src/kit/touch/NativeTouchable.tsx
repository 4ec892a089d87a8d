import { type ReactElement, useContext, useEffect, useRef } from 'react';
import { TouchableOpacity, type TouchableOpacityProps, View, type ViewProps } from 'react-native';
import { logErrorIf } from '@/common/reports/log';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { DialogContext } from '../contexts/DialogContext';
import { RippleTouchable } from './RippleTouchable';
import { useTouchRoom } from './useTouchRoom';

type NativeTouchableProps = Omit<TouchableOpacityProps, 'onPress' | 'children' | 'style' | 'hitSlop'> & {
  onPress?: () => void;
  /** False where it holds other buttons, as cards do: as a button itself it would hide those from screen readers. */
  accessible?: boolean;
  /**
   * True for rows, options and chips that lie close to each other: they take only the touches on themselves. Any other
   * control that is smaller than a fingertip also takes the touches just beside it.
   */
  hasNeighbours?: boolean;
  /** Android fades it as iOS does, instead of drawing a ripple. */
  fades?: boolean;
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
  hasNeighbours = false,
  accessibilityRole = 'button',
  activeOpacity = 0.5,
  delayPressIn = 100,
  children,
  ...props
}: NativeTouchableProps) {
  const lastPress = useRef<number | null>(null);
  const dialog = useContext(DialogContext);
  const isPlainView = children.type === View;
  useEffect(() => {
    logErrorIf(!isPlainView, 'The NativeTouchable child must be a View for it to work on Android');
  }, [isPlainView]);

  const handlePress = () => {
    if (dialog.hasJustCome()) return;
    const now = performance.now();
    const isRepeated = lastPress.current !== null;
    if (lastPress.current !== null && now - lastPress.current < minWaitBetweenClicks) return;
    lastPress.current = now;
    if (!onPress) return;
    // On a slow phone a second tap may come after the first has closed the dialog: it must not act again.
    const act = () => (dialog.stands() || !isRepeated) && onPress();
    if (fireOnPressImmediately) act();
    else requestAnimationFrame(act);
  };

  const touch = {
    ...props,
    ...useTouchRoom({
      hasNeighbours: hasNeighbours || props.accessible === false,
      onLayout: props.onLayout,
      style: children.props.style,
    }),
    accessibilityRole: props.accessible === false ? undefined : accessibilityRole,
    activeOpacity,
    delayPressIn,
    onPress: handlePress,
  };
  if (Platform.OS !== 'ios') return <RippleTouchable {...touch}>{children}</RippleTouchable>;
  // On iOS a box lies around the child. Without a greatest width it could grow wider than the parent.
  return (
    <TouchableOpacity {...touch} style={styles.box}>
      {children}
    </TouchableOpacity>
  );
}

const styles = styleSheet.create({ box: { maxWidth: '100%' } });

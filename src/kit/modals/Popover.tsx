import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, type StyleProp, useWindowDimensions, View, type ViewInstance, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { onReleased } from '@/platform/hardwareKeys';
import { placeInWindow } from '@/platform/placeInWindow';
import { Overlay } from './Overlay';
import { SafeModal } from './SafeModal';

interface PopoverProps {
  width: number;
  height: number;
  /** Of the button that opens it. */
  style?: StyleProp<ViewStyle>;
  renderButton(open: () => void): ReactNode;
  children: ReactNode;
}

/** Kept free to the edges of the window, and between the button and the box. */
const edge = 16;
const gap = 8;

/** A box beside its button. A press beside it, any key and a turn of the device close it. */
export function Popover({ width, height, style, renderButton, children }: PopoverProps) {
  const window = useWindowDimensions();
  const button = useRef<ViewInstance>(null);
  const [place, setPlace] = useState<ViewStyle | null>(null);
  const isOpen = place !== null;
  const close = () => setPlace(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: its place was measured in the window as it was
  useEffect(close, [window.width, window.height]);
  useEffect(() => {
    if (!isOpen) return;
    return onReleased(() => {
      setPlace(null);
      // Otherwise the page below would turn at the same key.
      return true;
    });
  }, [isOpen]);

  const open = () =>
    placeInWindow(button.current, (x, y, buttonWidth, buttonHeight) => {
      const size = {
        width: Math.min(width, window.width - 2 * edge),
        height: Math.min(height, window.height - 2 * edge),
      };
      const keepIn = (start: number, length: number, room: number) =>
        Math.max(edge, Math.min(start, room - length - edge));
      const below = y + buttonHeight + gap;
      const top = below + size.height + edge > window.height ? y - gap - size.height : below;
      setPlace({
        ...size,
        left: keepIn(x + (buttonWidth - size.width) / 2, size.width, window.width),
        top: keepIn(top, size.height, window.height),
      });
    });

  return (
    <View ref={button} collapsable={false} style={style}>
      {renderButton(open)}
      <SafeModal
        transparent
        animationType="fade"
        visible={isOpen}
        onRequestClose={close}
        overlay={
          <>
            <Overlay opacity={0.5} onPress={close} />
            <View accessibilityViewIsModal onAccessibilityEscape={close} style={[styles.box, place]} testID="popover">
              <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
            </View>
          </>
        }
      />
    </View>
  );
}

const styles = styleSheet.create({
  box: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderRadius: 4, overflow: 'hidden', position: 'absolute' },
  content: { padding: 16 },
});

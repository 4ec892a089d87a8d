import { type ReactNode, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { getStatusBarHeight } from '@/platform/systemBars';
import { useCoveredHeight } from '../typing/useCoveredHeight';
import { useLatest } from '../useLatest';
import { Overlay } from './Overlay';
import { SafeModal } from './SafeModal';

type VModalProps = {
  visible?: boolean;
  /** Runs once the modal has faded out and is gone. */
  onHide?: () => void;
  onOverlayPress?: () => void;
  /** Called as in `SafeModal`, for instance by Android's back button. */
  onRequestClose?: () => void;
  /** For a box in which people write: it is placed above the keyboard. */
  keyboardAware?: boolean;
  /** Places the content box on the screen. */
  containerStyles?: StyleProp<ViewStyle>;
  /** Of the content box itself. */
  modalStyles?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

const FADE_MS = 400;

/** A box over the dimmed screen. Only its owner closes it, by `visible`. While it leaves, nothing in it acts. */
export function VModal({
  visible = false,
  onHide,
  onOverlayPress,
  onRequestClose,
  keyboardAware = false,
  containerStyles,
  modalStyles,
  children,
}: VModalProps) {
  // Stays true until the box has faded out.
  const [isPresented, setPresented] = useState(visible);
  if (visible && !isPresented) setPresented(true);

  const stands = useLatest(visible);
  const [opacity] = useState(() => new Animated.Value(visible ? 1 : 0));
  const isOnScreen = useRef(false);
  const reportHidden = useEffectEvent(() => onHide?.());

  const fadeIn = useCallback(
    () => Animated.timing(opacity, { toValue: 1, duration: FADE_MS, useNativeDriver: true }).start(),
    [opacity],
  );
  useEffect(() => {
    if (visible) {
      // Opened again during its fade-out, the box is still on screen: the system calls no second `onShow`.
      if (isOnScreen.current) fadeIn();
      return;
    }
    if (!isPresented) return;
    const fadingOut = Animated.timing(opacity, { toValue: 0, duration: FADE_MS, useNativeDriver: true });
    fadingOut.start(({ finished }) => {
      if (!finished) return;
      isOnScreen.current = false;
      setPresented(false);
      reportHidden();
    });
    return () => fadingOut.stop();
  }, [visible, isPresented, opacity, fadeIn]);

  const { coveredHeight, frame } = useCoveredHeight();
  return (
    <SafeModal
      transparent
      overlay={<Overlay onPress={visible ? onOverlayPress : undefined} opacity={Animated.multiply(opacity, 0.5)} />}
      visible={isPresented}
      isLeaving={!visible}
      onRequestClose={() => visible && onRequestClose?.()}
      onShow={() => {
        isOnScreen.current = true;
        if (stands.current) fadeIn();
      }}
    >
      <View
        {...frame}
        pointerEvents="box-none"
        style={[
          styles.layer,
          // The modal also lies behind the status bar. The box must not: touches there never reach the app.
          { marginTop: getStatusBarHeight() },
          containerStyles,
          keyboardAware && { paddingBottom: coveredHeight },
        ]}
      >
        {/* Taps beside the box belong to the overlay, also where this wrapper fills the screen. */}
        <View pointerEvents="box-none" style={containerStyles}>
          <Animated.View pointerEvents={visible ? 'auto' : 'none'} style={[styles.box, modalStyles, { opacity }]}>
            {children}
          </Animated.View>
        </View>
      </View>
    </SafeModal>
  );
}

const styles = styleSheet.create({
  layer: { flexGrow: 1 },
  box: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 4,
    ...dropShadow({ height: 2, opacity: 0.3, radius: 6 }),
  },
});

import { memo, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Easing, Keyboard, type StyleProp, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { VModal, type VModalProps } from './VModal';

type BottomModalProps = {
  visible: boolean;
  /** A tap beside the sheet or the back button. The sheet stays until `visible` turns false. */
  onDismissRequest: () => void;
  /** The sheet has arrived. */
  onShow?: () => void;
  /** The sheet has left. */
  onHide?: () => void;
  backgroundColor?: string;
  containerStyles?: StyleProp<ViewStyle>;
  supportedOrientations?: VModalProps['supportedOrientations'];
  /** iOS only: keeps the sheet's content above the keyboard. */
  keyboardAware?: boolean;
  children?: ReactNode;
};

/** Travelled whatever the height of the sheet. */
const SLIDE = 375;

/** A sheet that slides up from the bottom edge. */
export const BottomModal = memo(function BottomModal({
  visible,
  onDismissRequest,
  onShow,
  onHide,
  backgroundColor = colors.NEUTRAL_LIGHTEST,
  containerStyles,
  supportedOrientations,
  keyboardAware = false,
  children,
}: BottomModalProps) {
  const [position] = useState(() => new Animated.Value(0));
  const wasVisible = useRef(false);
  const reportShown = useEffectEvent(() => onShow?.());

  useEffect(() => {
    if (visible === wasVisible.current) return;
    wasVisible.current = visible;
    const slide = Animated.timing(position, {
      ...(visible ? { toValue: 1, delay: 200, duration: 500 } : { toValue: 0, duration: 400 }),
      easing: Easing.out(Easing.cubic),
      useNativeDriver: true,
    });
    slide.start(({ finished }) => {
      if (finished && visible) reportShown();
    });
    return () => slide.stop();
  }, [visible, position]);

  const keyboardHeight = useKeyboardHeight();
  const translateY = position.interpolate({ inputRange: [0, 1], outputRange: [SLIDE, 0] });
  return (
    <VModal
      visible={visible}
      onHide={onHide}
      onOverlayPress={onDismissRequest}
      onRequestClose={onDismissRequest}
      supportedOrientations={supportedOrientations}
      containerStyles={[styles.atBottom, containerStyles]}
      modalStyles={styles.unseen}
    >
      <Animated.View
        style={[
          { backgroundColor, transform: [{ translateY }] },
          isChromebook() && styles.aboveShelf,
          keyboardAware && { paddingBottom: keyboardHeight },
        ]}
      >
        {children}
      </Animated.View>
    </VModal>
  );
});

/** 0 while no keyboard is shown, and always on Android, which moves its windows itself. */
function useKeyboardHeight() {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (Platform.OS !== 'ios') return;
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', (event) => setHeight(event.endCoordinates?.height ?? 0)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return height;
}

const styles = styleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  unseen: { backgroundColor: colors.TRANSPARENT },
  aboveShelf: { paddingBottom: 25 },
});

import { memo, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { useRoomForBottomBar } from '../layout/useSafeMargins';
import { createLineFollower, LineFollowerContext } from '../typing/lineFollower';
import { useCoveredHeight } from '../typing/useCoveredHeight';
import { VModal } from './VModal';

type BottomModalProps = {
  visible: boolean;
  /** Called by the back button, and by a tap beside the sheet. The sheet stays until `visible` turns false. */
  onDismissRequest: () => void;
  /** The sheet has arrived. */
  onShow?: () => void;
  /** The sheet has left. */
  onHide?: () => void;
  backgroundColor?: string;
  containerStyles?: StyleProp<ViewStyle>;
  /** For a sheet in which people write: it stands above the keyboard. */
  keyboardAware?: boolean;
  children?: ReactNode;
};

/** In points: how far each sheet slides, whatever its height. */
const SLIDE = 375;
const ROOM_ON_CHROMEBOOK = 25;

/** A sheet that slides up from the bottom edge. */
export const BottomModal = memo(function BottomModal({
  visible,
  onDismissRequest,
  onShow,
  onHide,
  backgroundColor = colors.NEUTRAL_LIGHTEST,
  containerStyles,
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

  // The height that the keyboard covers is measured on the box around the sheet: unlike the sheet, it doesn't slide.
  const { coveredHeight, frame } = useCoveredHeight();
  const bottomBar = useRoomForBottomBar();
  const scroller = useRef<ScrollViewInstance>(null);
  const [follower] = useState(() => createLineFollower(() => scroller.current));
  // biome-ignore lint/correctness/useExhaustiveDependencies: less room may hide the line
  useEffect(() => follower.show(), [follower, coveredHeight]);
  const translateY = position.interpolate({ inputRange: [0, 1], outputRange: [SLIDE, 0] });
  return (
    <VModal
      visible={visible}
      onHide={onHide}
      onOverlayPress={onDismissRequest}
      onRequestClose={onDismissRequest}
      containerStyles={[styles.atBottom, containerStyles]}
      modalStyles={styles.unseen}
    >
      <View {...frame} style={styles.limited}>
        <Animated.View
          style={[
            styles.sheet,
            { backgroundColor, transform: [{ translateY }] },
            bottomBar,
            isChromebook() && !keyboardAware && { paddingBottom: bottomBar.paddingBottom + ROOM_ON_CHROMEBOOK },
            keyboardAware && coveredHeight > 0 && { paddingBottom: coveredHeight },
          ]}
        >
          <LineFollowerContext value={follower}>
            <ScrollView
              keyboardShouldPersistTaps="handled"
              onLayout={follower.show}
              ref={scroller}
              style={styles.content}
            >
              {children}
            </ScrollView>
          </LineFollowerContext>
        </Animated.View>
      </View>
    </VModal>
  );
});

const styles = styleSheet.create({
  // `VModal` gives this to both wrappers of the sheet. Above the highest sheet stays room for the tap that closes it.
  atBottom: { flexShrink: 1, justifyContent: 'flex-end', paddingTop: 22 },
  unseen: { backgroundColor: colors.TRANSPARENT, flexShrink: 1 },
  limited: { flexShrink: 1 },
  sheet: { flexShrink: 1 },
  content: { flexGrow: 0, flexShrink: 1 },
});

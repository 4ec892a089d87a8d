import { memo, useEffect, useState } from 'react';
import { Animated, Easing, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSpoken } from '@/kit/feedback/LiveText';
import { Platform } from '@/platform/Platform';
import { coverStatusBar, getStatusBarHeight } from '@/platform/systemBars';
import type { Notification } from '@/store/notifications/notification';

const lowest = 30;
const holdMs = 3000;
/** Whether a camera lies in Android's status bar, which is higher then. The text must stay below the camera. */
const hasCamera = () => Platform.OS === 'android' && getStatusBarHeight() > 24;

interface Props {
  notification: Notification;
  /** Any value. When it changes, the notice on screen gets its full time anew. */
  trigger: unknown;
  onNotificationDone(): void;
}

/** A bar that slides in over the screens, in place of the status bar, and out again. */
export const NotificationToast = memo(function NotificationToast({ notification, onNotificationDone }: Props) {
  const [position] = useState(() => new Animated.Value(0));
  const [height, setHeight] = useState(lowest);
  useSpoken(notification.message);

  // Runs at each drawing: a new `trigger` gives the notice its full time anew.
  useEffect(() => {
    const slide = (toValue: number, config: Partial<Animated.TimingAnimationConfig>, then: () => void) =>
      Animated.timing(position, { toValue, useNativeDriver: true, ...config }).start(({ finished }) => {
        if (finished) then();
      });
    let timer: ReturnType<typeof setTimeout> | undefined;

    const uncover = coverStatusBar();
    const delay = Platform.OS === 'android' ? 300 : 0;
    slide(1, { duration: 300, delay, easing: Easing.out(Easing.cubic) }, () => {
      timer = setTimeout(() => {
        uncover();
        slide(0, { duration: 200, easing: Easing.linear }, onNotificationDone);
      }, holdMs);
    });
    return () => {
      clearTimeout(timer);
      uncover();
      position.stopAnimation();
    };
  });

  const translateY = position.interpolate({ inputRange: [0, 1], outputRange: [0, height] });
  return (
    <Animated.View
      accessibilityRole="alert"
      accessibilityLiveRegion="polite"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[
        styles.bar,
        styles[notification.status],
        hasCamera() && { paddingTop: getStatusBarHeight() },
        { transform: [{ translateY }] },
      ]}
    >
      <Text style={styles.message}>{notification.message}</Text>
    </Animated.View>
  );
});

const styles = styleSheet.create({
  bar: {
    alignItems: 'center',
    bottom: '100%',
    justifyContent: 'center',
    left: 0,
    minHeight: lowest,
    paddingBottom: 5,
    paddingHorizontal: 12,
    paddingTop: 5,
    position: 'absolute',
    right: 0,
  },
  success: { backgroundColor: colors.SUCCESS_GREEN },
  info: { backgroundColor: colors.BLUE },
  error: { backgroundColor: colors.RED },
  message: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 15, textAlign: 'center' },
});

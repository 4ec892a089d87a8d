import { type ReactNode, type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Animated, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { SafeDimensions } from '@/common/styles/SafeDimensions';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { useRoomForBottomBar } from '../layout/useSafeMargins';
import { NativeTouchable } from '../touch/NativeTouchable';
import { useLatest } from '../useLatest';
import { Overlay } from './Overlay';
import { SafeModal } from './SafeModal';

export type DrawerHandle = {
  show(): void;
  /** Slides the drawer out, then reports the index. */
  hide(index: number): void;
};

type DrawerProps = {
  ref: Ref<DrawerHandle>;
  title?: string;
  rowCount: number;
  /** The chosen row, once the drawer is gone; -1 when it was dismissed. */
  onClosed: (index: number) => void;
  /** Draws the rows, and is given what closes the drawer. */
  children: (hide: DrawerHandle['hide']) => ReactNode;
};

const longestClosingMs = 500;
const ROW_HEIGHT = 60;
const SEPARATOR_HEIGHT = StyleSheet.hairlineWidth;

/** The sheet under every list to pick one entry from. */
export function Drawer({ ref, title, rowCount, onClosed, children }: DrawerProps) {
  const [isOpen, setOpen] = useState(false);
  const [distance] = useState(() => new Animated.Value(1));
  /** From the choice until it is reported. */
  const choice = useRef<number>(undefined);

  const latest = useLatest({ isOpen, onClosed });
  const report = useCallback(() => {
    const index = choice.current;
    if (latest.current.isOpen || index === undefined) return;
    choice.current = undefined;
    latest.current.onClosed(index);
  }, [latest]);
  useEffect(() => {
    if (isOpen) {
      Animated.timing(distance, { toValue: 0, duration: 250, useNativeDriver: true }).start();
    } else if (Platform.OS === 'ios') {
      // What opens while the system still closes the drawer may never show. It tells its end, but not each time.
      const closing = setTimeout(report, longestClosingMs);
      return () => clearTimeout(closing);
    } else {
      report();
    }
  }, [isOpen, distance, report]);

  const hide = (index: number) => {
    if (!latest.current.isOpen || choice.current !== undefined) return;
    choice.current = index;
    Animated.timing(distance, { toValue: 1, duration: 150, useNativeDriver: true }).start(() => setOpen(false));
  };
  const show = () => {
    report();
    setOpen(true);
  };
  useImperativeHandle(ref, () => ({ show, hide }));

  useWindowDimensions(); // Draws again when the window turns, which moves the limit.
  const contentHeight = rowCount * (ROW_HEIGHT + SEPARATOR_HEIGHT) + (title ? ROW_HEIGHT : 0);
  const limit = 0.7 * SafeDimensions.get('window').height;
  const height = Math.min(contentHeight, limit);
  const bottomBar = useRoomForBottomBar();
  const translateY = distance.interpolate({ inputRange: [0, 1], outputRange: [0, height + bottomBar.paddingBottom] });
  return (
    <SafeModal
      animationType="none"
      onDismiss={report}
      onRequestClose={() => hide(-1)}
      overlay={<Overlay onPress={() => hide(-1)} opacity={0.4} />}
      transparent
      visible={isOpen}
    >
      <View pointerEvents="box-none" style={styles.screen}>
        <Animated.View
          style={[styles.sheet, { height: height + bottomBar.paddingBottom, transform: [{ translateY }] }, bottomBar]}
        >
          {!!title && (
            <View style={[styles.row, styles.titleRow]}>
              <Text style={styles.title}>{title}</Text>
            </View>
          )}
          <ScrollView scrollEnabled={contentHeight > limit}>{children(hide)}</ScrollView>
        </Animated.View>
      </View>
    </SafeModal>
  );
}

type DrawerRowProps = {
  isFirst: boolean;
  /** Of lists that tick the current one. */
  isSelected?: boolean;
  onPress: () => void;
  testID?: string;
  children: ReactNode;
};

export const DrawerRow = ({ isFirst, isSelected, onPress, testID, children }: DrawerRowProps) => (
  <NativeTouchable accessibilityState={{ selected: isSelected }} onPress={onPress} testID={testID}>
    <View style={[styles.row, !isFirst && styles.separated]}>{children}</View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  screen: { flex: 1, flexDirection: 'row' },
  sheet: { alignSelf: 'flex-end', backgroundColor: colors.NEUTRAL_LIGHTEST, width: '100%' },
  row: { alignItems: 'center', flexDirection: 'row', height: ROW_HEIGHT, marginHorizontal: 15, padding: 10 },
  separated: {
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: SEPARATOR_HEIGHT,
    height: ROW_HEIGHT + SEPARATOR_HEIGHT,
  },
  titleRow: { justifyContent: 'center' },
  title: { color: colors.RED, fontFamily: 'Lato-Regular', fontSize: 14, letterSpacing: -0.7 },
});

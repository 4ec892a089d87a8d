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
import { longestClosingMs } from './useTurnToShow';

export type DrawerHandle = {
  show(): void;
  /** Closes the drawer, then reports the index. */
  hide(index: number): void;
};

type DrawerProps = {
  ref: Ref<DrawerHandle>;
  title?: string;
  /** The chosen row, once the drawer is gone; -1 when it was dismissed. */
  onClosed: (index: number) => void;
  /** Draws the rows. A row calls `hide` with its index when it is chosen. */
  children: (hide: DrawerHandle['hide']) => ReactNode;
};

/** The sheet that slides up with a list, to pick one entry from it. */
export function Drawer({ ref, title, onClosed, children }: DrawerProps) {
  const [isOpen, setOpen] = useState(false);
  const [distance] = useState(() => new Animated.Value(1));
  /** The chosen row, until it is reported. */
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
      // Reported only once the drawer has closed: iOS might never show a dialog that the choice opens before that.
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

  useWindowDimensions(); // Draws again when the window turns: `maxHeight` depends on its height.
  const bottomBar = useRoomForBottomBar();
  const maxHeight = 0.7 * SafeDimensions.get('window').height + bottomBar.paddingBottom;
  const [height, setHeight] = useState(maxHeight);
  const translateY = distance.interpolate({ inputRange: [0, 1], outputRange: [0, height] });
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
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[styles.sheet, { maxHeight, transform: [{ translateY }] }, bottomBar]}
        >
          {!!title && (
            <View style={[styles.row, styles.titleRow]}>
              <Text style={styles.title}>{title}</Text>
            </View>
          )}
          <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="handled" style={styles.rows}>
            {children(hide)}
          </ScrollView>
        </Animated.View>
      </View>
    </SafeModal>
  );
}

type DrawerRowProps = {
  isFirst: boolean;
  /** For lists that tick the current row. */
  isSelected?: boolean;
  onPress: () => void;
  testID?: string;
  children: ReactNode;
};

export const DrawerRow = ({ isFirst, isSelected, onPress, testID, children }: DrawerRowProps) => (
  <NativeTouchable aria-selected={isSelected} onPress={onPress} testID={testID}>
    <View style={[styles.row, !isFirst && styles.separated]}>{children}</View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  screen: { flex: 1, flexDirection: 'row' },
  sheet: { alignSelf: 'flex-end', backgroundColor: colors.NEUTRAL_LIGHTEST, width: '100%' },
  rows: { flexGrow: 0, flexShrink: 1 },
  // The row grows with larger letters.
  row: { alignItems: 'center', flexDirection: 'row', marginHorizontal: 15, minHeight: 60, padding: 10 },
  separated: { borderTopColor: colors.NEUTRAL_LIGHT, borderTopWidth: StyleSheet.hairlineWidth },
  titleRow: { justifyContent: 'center' },
  title: { color: colors.RED, fontFamily: 'Lato-Regular', fontSize: 14, letterSpacing: -0.7 },
});

import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Animated, Pressable, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { SafeDimensions } from '@/common/styles/SafeDimensions';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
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

const ROW_HEIGHT = 60;
const SEPARATOR_HEIGHT = StyleSheet.hairlineWidth;

/** The sheet under every list to pick one entry from. */
export function Drawer({ ref, title, rowCount, onClosed, children }: DrawerProps) {
  const [isOpen, setOpen] = useState(false);
  const [distance] = useState(() => new Animated.Value(1));
  const isLeaving = useRef(false);

  useEffect(() => {
    if (isOpen) Animated.timing(distance, { toValue: 0, duration: 250, useNativeDriver: true }).start();
  }, [isOpen, distance]);

  const hide = (index: number) => {
    if (isLeaving.current) return;
    isLeaving.current = true;
    Animated.timing(distance, { toValue: 1, duration: 150, useNativeDriver: true }).start(() => {
      isLeaving.current = false;
      setOpen(false);
      onClosed(index);
    });
  };
  useImperativeHandle(ref, () => ({ show: () => setOpen(true), hide }));

  useWindowDimensions(); // Draws again when the window turns, which moves the limit.
  const contentHeight = rowCount * (ROW_HEIGHT + SEPARATOR_HEIGHT) + (title ? ROW_HEIGHT : 0);
  const limit = 0.7 * SafeDimensions.get('window').height;
  const height = Math.min(contentHeight, limit);
  const translateY = distance.interpolate({ inputRange: [0, 1], outputRange: [0, height] });
  return (
    <SafeModal visible={isOpen} transparent animationType="none" onRequestClose={() => hide(-1)}>
      <View style={styles.screen}>
        <Pressable testID="modal-overlay" style={styles.overlay} onPress={() => hide(-1)} />
        <Animated.View style={[styles.sheet, { height, transform: [{ translateY }] }]}>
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
  screen: { flex: 1, flexDirection: 'row', overflow: 'hidden' },
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: colors.NEUTRAL_DARKEST, opacity: 0.4 },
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

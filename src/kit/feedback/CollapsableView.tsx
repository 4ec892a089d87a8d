import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

interface CollapsableViewProps {
  children: ReactNode;
  /** Content that is taller can be collapsed, and is at first. */
  maxHeight: number;
  /** Lays the button over the end of the content, which fades. */
  expandButtonOverContent?: boolean;
  expandButton?: ReactNode;
  collapseButton?: ReactNode;
  /** Called before the change. */
  onToggleCollapsableView?(wasCollapsed: boolean): void;
}

export function CollapsableView({
  children,
  maxHeight,
  expandButtonOverContent = false,
  expandButton = <RoundChevron name="chevron-down" />,
  collapseButton = <RoundChevron name="chevron-up" />,
  onToggleCollapsableView,
}: CollapsableViewProps) {
  const [isCollapsed, setCollapsed] = useState(true);
  /** Null until the content is measured. It counts as tall until then: else tall content would first show whole. */
  const [height, setHeight] = useState<number | null>(null);
  const isTall = height === null || height > maxHeight;
  const isClipped = isTall && isCollapsed;

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const measured = nativeEvent.layout.height;
    // Content of a hidden screen measures 0: its height from before counts.
    setHeight((known) => (known === null || measured !== 0 ? measured : known));
  };
  const toggle = () => {
    onToggleCollapsableView?.(isCollapsed);
    setCollapsed(!isCollapsed);
  };
  return (
    <View>
      {/* Not a fixed height: it would stretch low content at first, and a button below would then jump away. */}
      <View style={[styles.clip, isClipped && { maxHeight }]}>
        <View onLayout={measure}>{children}</View>
        {isClipped && expandButtonOverContent && <Fade />}
      </View>
      {isTall && (
        <View style={isClipped && expandButtonOverContent && styles.over}>
          <NativeTouchable
            accessibilityLabel={isCollapsed ? 'Ver mais' : 'Ver menos'}
            aria-expanded={!isCollapsed}
            onPress={toggle}
          >
            <View style={styles.button}>{isCollapsed ? expandButton : collapseButton}</View>
          </NativeTouchable>
        </View>
      )}
    </View>
  );
}

const Fade = () => (
  <LinearGradient
    colors={['rgba(255, 255, 255, 0.0)', 'rgba(255, 255, 255, 0.8)']}
    locations={[0.5, 1]}
    pointerEvents="none"
    style={StyleSheet.absoluteFill}
  />
);

const RoundChevron = ({ name }: { name: 'chevron-down' | 'chevron-up' }) => (
  <View style={styles.circle}>
    <MaterialCommunityIcons name={name} size={24} color={colors.DARK_BLUE} />
  </View>
);

const styles = styleSheet.create({
  clip: { overflow: 'hidden' },
  over: { bottom: 2, position: 'absolute', width: '100%' },
  button: { alignItems: 'center' },
  circle: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.DARK_BLUE,
    borderRadius: 20,
    borderWidth: 1,
    height: 40,
    justifyContent: 'center',
    width: 40,
  },
});

import Octicons from '@expo/vector-icons/Octicons';
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Animated, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { Platform } from '@/platform/Platform';
import { createBoxStyles } from './createBoxStyles';

export interface ToggleStatus {
  closing: boolean;
  opening: boolean;
}

interface CollapsableContentProps {
  /** False once the text has to stay open for good. `children` stay mounted when it turns false. */
  isCollapsable?: boolean;
  color?: string;
  onToggle?(status: ToggleStatus): void;
  scale?: number;
  children: ReactNode;
}

const toClose = Platform.select({ ios: { delay: 250, duration: 50 }, android: { delay: 50, duration: 200 } });
const toOpen = { delay: 0, duration: 300 };

/** Shows the beginning of a long text, and the rest when its reader asks for it. */
export function CollapsableContent({
  isCollapsable = true,
  color = colors.NEUTRAL_XXDARK,
  onToggle,
  scale = 1,
  children,
}: CollapsableContentProps) {
  const styles = getStyles(scale);
  const closedHeight = styles.closed.height;
  const [isOpen, setOpen] = useState(false);
  const [wasClosed, setWasClosed] = useState(false);
  // Set only while the text opens or closes. Afterwards an open text must grow with late pictures and larger letters.
  const [height, setHeight] = useState<Animated.Value | null>(null);
  const contentHeight = useRef(0);
  const moving = useRef<Animated.CompositeAnimation>(null);
  useEffect(() => () => moving.current?.stop(), []);

  function toggle() {
    setOpen(!isOpen);
    onToggle?.({ closing: isOpen, opening: !isOpen });
    moving.current?.stop();
    // The first opening has no animation: only an open text tells its whole height.
    if (!isOpen && !wasClosed) return;
    setWasClosed(true);
    const whole = Math.max(contentHeight.current, closedHeight);
    const next = new Animated.Value(isOpen ? whole : closedHeight);
    setHeight(next);
    moving.current = Animated.timing(next, {
      toValue: isOpen ? closedHeight : whole,
      useNativeDriver: false,
      ...(isOpen ? toClose : toOpen),
    });
    moving.current.start(({ finished }) => finished && setHeight(null));
  }

  const isClosed = isCollapsable && !isOpen;
  const resting = isClosed ? styles.closed : wasClosed && styles.reopened;
  return (
    <>
      <View style={styles.frame}>
        <Animated.View testID="collapsable-text" style={[styles.cut, isCollapsable && height ? { height } : resting]}>
          <View
            onLayout={({ nativeEvent }) => {
              const measured = nativeEvent.layout.height;
              // While the text is closed, phones measure a paragraph no higher than the part that is seen.
              if ((isOpen && !height) || measured > contentHeight.current) contentHeight.current = measured;
            }}
          >
            {children}
          </View>
          {/* Lets touches through: the text that is seen below can be highlighted. */}
          {isClosed && <LinearGradient {...fade} style={styles.fade} />}
        </Animated.View>
        {isCollapsable && (
          <View style={styles.overText}>
            <NativeTouchable aria-expanded={isOpen} onPress={toggle} testID="collapse-content">
              <View style={styles.control}>
                <Text style={[styles.label, styles.word, { color }]}>{isOpen ? 'diminuir' : 'expandir'}</Text>
                <Octicons name={isOpen ? 'arrow-up' : 'arrow-down'} style={[styles.label, { color }]} />
              </View>
            </NativeTouchable>
          </View>
        )}
      </View>
      {isCollapsable && (
        <View style={styles.end}>
          <View style={styles.line} />
          <View style={styles.circle} />
        </View>
      )}
    </>
  );
}
CollapsableContent.displayName = 'CollapsableContent';

const fade = {
  colors: ['rgba(255, 255, 255, 0)', 'rgba(255, 255, 255, 0.6)', 'rgba(255, 255, 255, 1)'],
  locations: [0, 0.1, 1],
} as const;

const getStyles = createBoxStyles(({ grow }) => ({
  frame: { overflow: 'hidden', paddingTop: grow(10) },
  cut: { overflow: 'hidden' },
  closed: { height: grow(144) },
  reopened: { minHeight: grow(144) },
  fade: { bottom: 0, left: 0, pointerEvents: 'none', position: 'absolute', right: 0, top: 0 },
  overText: { marginTop: -grow(20) },
  control: { alignItems: 'center', paddingBottom: grow(10), paddingTop: grow(36) },
  label: { fontSize: grow(14) },
  word: { fontFamily: 'Lato-Black' },
  end: { alignItems: 'center', height: grow(8), justifyContent: 'center' },
  line: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1, position: 'absolute', width: '100%' },
  circle: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: grow(4),
    borderWidth: 1,
    height: grow(8),
    width: grow(8),
  },
}));

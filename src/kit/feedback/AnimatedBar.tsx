import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { formatPercentage } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import { ProgressBar } from './ProgressBar';

interface AnimatedBarProps {
  label: string;
  /** From 0 to 1. With `NaN` the bar is empty and has no percentage. */
  progress: number;
  textColor?: string;
  /** Stands after the percentage. */
  progressLabelSideComponent?: ReactNode;
  onProgressLabelPress?: () => void;
  extraEmptyBarStyles?: StyleProp<ViewStyle>;
  extraFilledBarStyles?: StyleProp<ViewStyle>;
  gradientColors?: readonly [string, string, ...string[]];
}

/** In ms. The bar fills only after this pause: while its screen still slides in, people would miss the movement. */
const pauseBeforeFilling = 400;

/** A label and a percentage, with a thin bar below them. */
export function AnimatedBar({
  label,
  progress,
  textColor = colors.NEUTRAL_LIGHTEST,
  progressLabelSideComponent,
  onProgressLabelPress,
  extraEmptyBarStyles,
  extraFilledBarStyles,
  gradientColors,
}: AnimatedBarProps) {
  const [isFilled, setFilled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setFilled(true), pauseBeforeFilling);
    return () => clearTimeout(timer);
  }, []);
  const share = (
    <View style={styles.share}>
      <Text style={[styles.percentage, { color: textColor }]}>
        {Number.isFinite(progress) ? formatPercentage(100 * progress) : ' '}
      </Text>
      {progressLabelSideComponent}
    </View>
  );
  return (
    <View>
      <View style={styles.top}>
        <Text style={[styles.label, { color: textColor }]}>{label}</Text>
        {onProgressLabelPress ? <NativeTouchable onPress={onProgressLabelPress}>{share}</NativeTouchable> : share}
      </View>
      <ProgressBar
        containerStyle={[styles.track, extraEmptyBarStyles]}
        gradientColors={gradientColors}
        progress={isFilled ? progress : 0}
        style={[styles.fill, extraFilledBarStyles]}
      />
    </View>
  );
}

const styles = styleSheet.create({
  top: { alignItems: 'flex-end', flexDirection: 'row', gap: 8, justifyContent: 'space-between', marginBottom: 8 },
  label: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: -0.1 },
  share: { alignItems: 'baseline', flexDirection: 'row' },
  percentage: { fontFamily: 'Lato-Bold', fontSize: 18, letterSpacing: -0.2 },
  track: { backgroundColor: colors.NEUTRAL_LIGHT, borderRadius: 2, height: 4 },
  fill: { backgroundColor: colors.BLUE, borderRadius: 2 },
});

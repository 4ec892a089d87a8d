import { type ReactNode, useContext } from 'react';
import { Text, type TextProps, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface ActivityBaseCardProps {
  title: ReactNode;
  metadata?: ReactNode;
  deadline?: ReactNode;
  status?: ReactNode;
  feedbackInfo?: ReactNode;
  performanceInfo?: ReactNode;
  /** Shown only on a card that can be pressed. */
  CTAButton?: ReactNode;
  onPress?: () => void;
  leftBorderColor: string;
  /** Draws the coloured border along the body too. */
  hasBodyLeftBorder?: boolean;
}

/** The frame of the activity cards of students and teachers. */
export function ActivityBaseCard({
  title,
  metadata,
  deadline,
  status,
  feedbackInfo,
  performanceInfo,
  CTAButton,
  onPress,
  leftBorderColor,
  hasBodyLeftBorder = false,
}: ActivityBaseCardProps) {
  const isWide = useContext(OrientationContext).windowWidth > 480;
  const coloredBorder = { borderLeftColor: leftBorderColor, borderLeftWidth: 5 };
  return (
    <NativeTouchable accessible={false} disabled={!onPress} onPress={onPress}>
      <View style={styles.card} testID="activity-card">
        <View style={[styles.header, coloredBorder]}>{title}</View>
        <View style={[styles.body, hasBodyLeftBorder && coloredBorder]}>
          <View style={[styles.stack, !deadline && styles.withoutDeadline]}>
            {metadata}
            {deadline}
            {status}
          </View>
          <View style={styles.progress}>
            {feedbackInfo && <View style={styles.slot}>{feedbackInfo}</View>}
            {performanceInfo && <View style={[styles.slot, isWide && styles.apart]}>{performanceInfo}</View>}
          </View>
          {onPress && <View style={styles.action}>{CTAButton}</View>}
        </View>
      </View>
    </NativeTouchable>
  );
}

export const ActivityCardText = ({ style, ...text }: TextProps) => <Text {...text} style={[styles.text, style]} />;

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 8,
    borderWidth: 1,
    marginBottom: 16,
    overflow: 'hidden',
  },
  header: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 1, padding: 12 },
  body: { padding: 12 },
  stack: { gap: 8 },
  withoutDeadline: { paddingBottom: 42 },
  progress: { flexDirection: 'row', flexWrap: 'wrap' },
  slot: { marginTop: 12, maxWidth: '100%', minWidth: 196 },
  apart: { marginLeft: 16 },
  action: { alignItems: 'flex-end', marginTop: 8 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
});

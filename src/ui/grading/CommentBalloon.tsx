import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';

interface CommentBalloonProps {
  title?: ReactNode;
  scale: number;
  children?: ReactNode;
}

/** What somebody said about the answer above it. */
export function CommentBalloon({ title, scale, children }: CommentBalloonProps) {
  const styles = sheet.get(scale);
  return (
    <View>
      <View style={styles.tip} />
      <View style={styles.box}>
        {title && <View style={styles.title}>{title}</View>}
        {children}
      </View>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  tip: {
    borderBottomColor: colors.NEUTRAL_LIGHTEST,
    borderBottomWidth: 8,
    borderLeftColor: colors.TRANSPARENT,
    borderLeftWidth: 8,
    borderRightColor: colors.TRANSPARENT,
    borderRightWidth: 8,
    marginLeft: 16,
    width: 0,
  },
  box: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderRadius: 6, gap: 16, padding: 16 },
  title: { flexDirection: 'row', justifyContent: 'space-between' },
});

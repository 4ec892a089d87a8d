import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { normalizePoints } from '@/model/answers/normalizePoints';

interface NumberingProps {
  numbering: string;
  /** What the exercise or question is worth in its activity. */
  points?: number | null;
  color: string;
  scale: number;
  style?: StyleProp<TextStyle>;
}

/** The number of an exercise or of one of its questions. */
export function Numbering({ numbering, points, color, scale, style }: NumberingProps) {
  const styles = sheet.get(scale);
  return (
    <View style={styles.row}>
      <Text testID="numbering" style={[styles.number, { color }, style]}>
        {numbering}
      </Text>
      {!!points && <Text style={styles.points}>{` (${normalizePoints(points)} ${pluralize(points, 'ponto')})`}</Text>}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, flexWrap: 'wrap' },
  number: { fontFamily: 'Lato-Bold', fontSize: 16, letterSpacing: -0.4 },
  points: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 29 },
});

import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { readMoment } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { useIsOnline } from '@/store/hooks';

interface AnswerInfoProps {
  hasText: boolean;
  /** When the school has recorded the answer; absent before. */
  recordedAt?: Date | null;
  scale?: number;
}

/** Whether the school has an answer, and since when. */
export function AnswerInfo({ hasText, recordedAt, scale = 1 }: AnswerInfoProps) {
  const isOnline = useIsOnline();
  const isWaiting = !recordedAt && hasText && !isOnline;
  if (!recordedAt && !isWaiting) return null;
  const styles = sheet.get(scale);
  return (
    <View style={styles.row}>
      <MaterialCommunityIcons name={isWaiting ? 'clock-outline' : 'check-all'} style={styles.icon} />
      <Text style={styles.text}>
        {isWaiting
          ? 'Salvaremos a sua resposta quando você estiver com internet'
          : `Salva em ${readMoment(recordedAt)}`}
      </Text>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  icon: { color: colors.NEUTRAL_XXDARK, fontSize: 16 },
  text: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 17 },
});

import { Text, View } from 'react-native';
import { formatPercentage, padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BasicCard } from '@/kit/cards/BasicCard';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { getStudentSyllabusDeliveryRate } from '@/model/students/syllabusDeliveries';

interface SyllabusWithDeliveries {
  id: string;
  title: string;
  color: string;
  /** How much of the ended homework was delivered, out of `total`. */
  delivered: number;
  total: number;
}

interface CoordinatorStudentSyllabusCardProps {
  syllabus: SyllabusWithDeliveries;
  onPress(syllabusId: string): void;
}

/** How much homework of one syllabus a student delivered. */
export const CoordinatorStudentSyllabusCard = ({ syllabus, onPress }: CoordinatorStudentSyllabusCardProps) => (
  <BasicCard extraStyles={styles.card} onPress={() => onPress(syllabus.id)}>
    <Text numberOfLines={useHasLargeLetters() ? 3 : 1} style={[styles.title, { color: syllabus.color }]}>
      {syllabus.title}
    </Text>
    {syllabus.total === 0 ? <Text style={styles.text}>Ainda não houve atividades.</Text> : <Deliveries {...syllabus} />}
  </BasicCard>
);

function Deliveries({ delivered, total }: Pick<SyllabusWithDeliveries, 'delivered' | 'total'>) {
  const count = padDigits(total, 2);
  return (
    <>
      <Text style={styles.text}>{`Atividades: ${count}`}</Text>
      <Text style={styles.text}>
        Entrega: <Text style={styles.bold}>{`${padDigits(delivered, 2)} de ${count}`}</Text>
      </Text>
      <View style={styles.share}>
        <Text style={styles.percentage}>
          {formatPercentage(100 * getStudentSyllabusDeliveryRate({ delivered, total }))}
        </Text>
        <Text style={styles.text}>de entrega</Text>
      </View>
    </>
  );
}

const styles = styleSheet.create({
  card: { gap: 4, minHeight: 140, padding: 12 },
  title: { fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  share: { marginTop: 'auto' },
  percentage: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
});

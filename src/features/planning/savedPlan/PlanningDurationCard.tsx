/*
 * Shows how many lessons are planned for the year and, if known, how many are expected. It is
 * purely presentational: the counts are printed as they come, with no comparison between them.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';

interface PlanningDurationCardProps {
  primaryColor: string;
  currentDuration: number;
  /**
   * Null, undefined and 0 all leave out the second half. With 12 planned and 40 expected the card
   * reads "12  planejadas de  40  previstas"; without the latter it stops after "planejadas".
   */
  expectedDuration?: number | null;
}

/**
 * The spaces around the words stand inside string expressions because JSX trims whitespace at the
 * ends of lines; as plain text the numbers would stick to the words.
 */
export const PlanningDurationCard = ({
  primaryColor,
  currentDuration,
  expectedDuration,
}: PlanningDurationCardProps) => (
  <View style={styles.card}>
    <View style={styles.row}>
      <MaterialIcons color={primaryColor} name="assistant" size={18} />
      <Text style={[styles.text, styles.heading]}>NÚMERO DE AULAS PARA O ANO</Text>
    </View>
    <Text style={[styles.text, styles.counts]}>
      <Text style={styles.count}>{currentDuration}</Text>
      {'  planejadas '}
      {!!expectedDuration && (
        <Text>
          {'de  '}
          <Text style={styles.count}>{expectedDuration}</Text>
          {'  previstas'}
        </Text>
      )}
    </Text>
  </View>
);

/**
 * Held in a constant because it is used twice below: spread for the native platforms, and its
 * `ios` part again for the web.
 */
const shadow = dropShadow({ elevation: 5, radius: 3 });

const styles = styleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 3,
    gap: 8,
    marginHorizontal: 16,
    padding: 16,
    ...shadow,
    web: shadow.ios,
  },
  row: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  heading: { flexShrink: 1, fontFamily: 'Lato-Bold' },
  counts: { textAlign: 'center' },
  count: { fontFamily: 'Lato-Bold', fontSize: 24 },
});

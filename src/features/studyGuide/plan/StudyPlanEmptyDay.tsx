/*
 * Draws an icon and a sentence saying that the day has no recommendations. It takes no props;
 * StudyPlanWeekDay shows it in an expanded day whose list of steps is empty.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export const StudyPlanEmptyDay = () => (
  <View style={styles.day}>
    <MaterialCommunityIcons color={colors.NEUTRAL_MEDIUM} name="lightning-bolt-circle" size={64} />
    <Text style={styles.text}>Nenhuma recomendação para este dia!</Text>
  </View>
);

const styles = styleSheet.create({
  day: { alignItems: 'center', gap: 12, paddingVertical: 16 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16, textAlign: 'center' },
});

import { Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getGreetingsByTime } from '@/model/home/getGreetingsByTime';

export function ThisWeekHeader({ activityCount, userName }: { activityCount: number; userName: string }) {
  const { greeting, emoji } = getGreetingsByTime();
  return (
    <View style={styles.container}>
      <Text style={styles.title}>{`${greeting}, ${getFirstPart(userName)} ${emoji}`}</Text>
      {activityCount > 0 && (
        <Text style={styles.text}>
          Separamos suas atividades para<Text style={styles.bold}> esta semana.</Text>
        </Text>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  container: { paddingBottom: 16, paddingHorizontal: 16, paddingTop: 8 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, marginTop: 4 },
  bold: { fontFamily: 'Lato-Bold' },
});

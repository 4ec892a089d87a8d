import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import emptyHomeworks from '@/img/emptyHomeworks.png';
import { RestOfYear } from '@/ui/activities/RestOfYear';

export const StudentWeekEmptyView = ({ qualifier }: { qualifier: string }) => (
  <RestOfYear>
    <View style={styles.container}>
      <Text style={styles.text}>
        Por enquanto você não tem{'\n'}
        <Text style={styles.bold}>{`atividades agendadas ${qualifier}`}</Text>
      </Text>
      <Image source={emptyHomeworks} />
    </View>
  </RestOfYear>
);

const styles = styleSheet.create({
  container: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, lineHeight: 24, textAlign: 'center' },
  bold: { fontFamily: 'Lato-Bold' },
});

import { Text, View } from 'react-native';
import { dayjs } from '@/common/dayjs';
import { capitalize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface MonthHeaderProps {
  /** "2026-05". */
  month: string;
  hasYear: boolean;
}

/** "Abril", or "Abril de 2026". */
export const MonthHeader = ({ month, hasYear }: MonthHeaderProps) => (
  <View style={styles.row}>
    <View style={styles.disc} />
    <Text accessibilityRole="header" style={styles.text}>
      {capitalize(dayjs(month).format(hasYear ? 'MMMM[ de ]YYYY' : 'MMMM'))}
    </Text>
  </View>
);

const styles = styleSheet.create({
  row: { justifyContent: 'center', marginBottom: 24, minHeight: 40, paddingLeft: 12 },
  disc: { backgroundColor: colors.LIGHT_BLUE, borderRadius: 20, height: 40, left: 0, position: 'absolute', width: 40 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Nunito-Bold', fontSize: 24 },
});

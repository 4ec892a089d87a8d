import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';

/** For a membership that has no role yet. */
export const PendingConfigWarning = ({ organizationName = '' }) => (
  <CenteredGrid style={styles.bar}>
    <Text style={styles.text}>
      A sua conta em <Text style={styles.name}>{organizationName}</Text> ainda não teve sua configuração finalizada por
      parte da Vantel.
    </Text>
  </CenteredGrid>
);

const styles = styleSheet.create({
  bar: { backgroundColor: colors.NEUTRAL_LIGHT, paddingVertical: 16 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20, textAlign: 'center' },
  name: { fontFamily: 'Lato-Bold' },
});

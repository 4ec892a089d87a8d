import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

const question = 'Precisa entrar em uma turma nova?';

/** The last card in the list of a student who may join another class. */
export const NewStudentGroupCard = ({ onPress }: { onPress: () => void }) => (
  <View style={styles.wrapper}>
    <NativeTouchable accessibilityLabel={question} accessibilityRole="button" onPress={onPress}>
      <View style={styles.card}>
        <Text style={styles.text}>{question}</Text>
        <View style={styles.circle}>
          <MaterialCommunityIcons name="plus" size={40} color={colors.NEUTRAL_LIGHTEST} />
        </View>
      </View>
    </NativeTouchable>
  </View>
);

const styles = styleSheet.create({
  wrapper: { marginVertical: 8, width: '90%' },
  card: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: 8,
    borderStyle: 'dashed',
    borderWidth: 1,
    gap: 16,
    justifyContent: 'center',
    minHeight: 174,
    padding: 16,
  },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 16, textAlign: 'center' },
  circle: {
    alignItems: 'center',
    backgroundColor: colors.BLUE_TWO,
    borderRadius: 32,
    height: 64,
    justifyContent: 'center',
    width: 64,
  },
});

import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { RunningCountdown } from './createCountdown';
import { Timer } from './Timer';

interface TimerSheetProps {
  visible: boolean;
  countdown: RunningCountdown;
  hasExercise: boolean;
  onClose: () => void;
}

const optionsInSeconds = [60, 180, 300, 600, 900];

export const TimerSheet = ({ visible, onClose, ...timer }: TimerSheetProps) => (
  <BottomModal keyboardAware visible={visible} onDismissRequest={onClose}>
    <View style={styles.sheet}>
      <CloseButton
        accessibilityLabel="Fechar"
        color={colors.BLUE}
        onPress={onClose}
        style={styles.close}
        testID="close-btn"
      />
      <Text style={styles.title}>CRONÔMETRO</Text>
      <Timer {...timer} optionsInSeconds={optionsInSeconds} />
    </View>
  </BottomModal>
);

const styles = styleSheet.create({
  sheet: { minHeight: 335, paddingBottom: 16, paddingHorizontal: 8 },
  close: { alignSelf: 'flex-end' },
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 16,
    marginBottom: 12,
    textAlign: 'center',
  },
});

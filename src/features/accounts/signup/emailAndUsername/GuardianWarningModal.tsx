import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { VModal } from '@/kit/modals/VModal';
import { StyledText } from '../../StyledText';

/** Reminds a guardian to fill in the student's data here, not their own. */
export const GuardianWarningModal = ({ visible, onClose }: { visible: boolean; onClose(): void }) => (
  <VModal containerStyles={styles.middle} modalStyles={styles.box} onRequestClose={onClose} visible={visible}>
    <View style={styles.close}>
      <CloseButton accessibilityLabel="Fechar" color={colors.NEUTRAL_XDARK} onPress={onClose} testID="close-button" />
    </View>
    <View style={styles.content}>
      <MaterialCommunityIcons color={colors.FEEDBACK_ATTENTION_DARKEST} name="alert-decagram" size={48} />
      <StyledText cut="Bold" style={styles.text}>
        Nesta seção, preencha as informações do(a) estudante que usará o material
      </StyledText>
      <View style={styles.button}>
        <ChipButton
          allowFontScaling={false}
          label="Preencher dados de estudante"
          onPress={onClose}
          paddingHorizontal={8}
          size="LARGE"
        />
      </View>
    </View>
  </VModal>
);

const styles = styleSheet.create({
  middle: { flex: 1, justifyContent: 'center', paddingHorizontal: 8 },
  box: { alignSelf: 'center', maxWidth: 505, width: '100%' },
  close: { alignItems: 'flex-end', padding: 8 },
  content: { alignItems: 'center', gap: 24, paddingBottom: 24, paddingHorizontal: 12 },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 18, lineHeight: 24, textAlign: 'center' },
  button: { maxWidth: '100%', minWidth: '90%' },
});

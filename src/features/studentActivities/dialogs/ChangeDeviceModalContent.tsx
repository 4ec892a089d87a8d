import { Image, Text, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import otherDevice from '@/img/ExamOpenInAnotherDeviceIllustration.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { Callout } from '@/kit/feedback/Callout';
import { LiveText } from '@/kit/feedback/LiveText';
import { dialogStyles } from './dialogStyles';

interface ChangeDeviceModalContentProps {
  processing: boolean;
  closeModal(): void;
  onChangeDeviceConfirm(): void;
}

/** Warns that unsaved answers may be lost when an exam is taken over from another device. */
export const ChangeDeviceModalContent = ({
  processing,
  closeModal,
  onChangeDeviceConfirm,
}: ChangeDeviceModalContentProps) => (
  <>
    <LiveText style={dialogStyles.text}>
      Você já iniciou a prova em outro navegador ou dispositivo. Deseja trocar e continuar a prova por aqui?
    </LiveText>
    <Image accessibilityLabel="" resizeMode="contain" source={otherDevice} style={dialogStyles.picture} />
    <View style={styles.warning}>
      <Callout mode="error">
        Você pode <Text style={dialogStyles.bold}>perder respostas não salvas</Text> ao trocar de navegador ou
        dispositivo!
      </Callout>
    </View>
    <ChipButton label="Cancelar" onPress={closeModal} size="LARGE" width={288} />
    <ChipButton
      label="Continuar por aqui"
      loading={processing}
      onPress={onChangeDeviceConfirm}
      size="LARGE"
      type="TEXT_ONLY"
      width={288}
    />
  </>
);

const styles = styleSheet.create({ warning: { maxWidth: 480, width: '100%' } });

import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import boldCross from '@/img/icCloseBold.png';
import { SegmentPicker } from '../contexts/SegmentContext';
import { NativeTouchable } from '../touch/NativeTouchable';
import { BaseIconButton, type IconButtonProps } from './BaseIconButton';

/** Leaves a screen or a dialog. Young pupils see a bold cross, whatever `color` and `size` say. */
export const CloseButton = ({ accessibilityLabel = 'Voltar à tela anterior', ...props }: IconButtonProps) => (
  <SegmentPicker InitialSegmentsChoice={InitialSegmentsCloseButton} FinalSegmentsChoice={FinalSegmentsCloseButton}>
    {(Button) => <Button {...props} accessibilityLabel={accessibilityLabel} />}
  </SegmentPicker>
);

const InitialSegmentsCloseButton = ({ onPress, accessibilityLabel, disabled, style, testID }: IconButtonProps) => (
  <NativeTouchable
    accessibilityLabel={accessibilityLabel}
    disabled={disabled}
    fades
    fireOnPressImmediately
    onPress={onPress}
    testID={testID}
  >
    <View style={[styles.initial, style, disabled && styles.disabled]}>
      <Image source={boldCross} resizeMode="contain" accessibilityLabel="botão de fechar" />
    </View>
  </NativeTouchable>
);

const FinalSegmentsCloseButton = (props: IconButtonProps) => (
  <BaseIconButton {...props} getIcon={(look) => <MaterialIcons name="close" {...look} />} />
);

const styles = styleSheet.create({ initial: { padding: 8 }, disabled: { opacity: 0.5 } });

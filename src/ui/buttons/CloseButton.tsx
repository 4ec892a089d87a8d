import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, TouchableOpacity } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import boldCross from '@/img/icCloseBold.png';
import { SegmentPicker } from '../contexts/SegmentContext';
import { BaseIconButton, type IconButtonProps } from './BaseIconButton';

/** Leaves a screen or a dialog. Young pupils see a bold cross, whatever its colour and size elsewhere. */
export const CloseButton = ({ accessibilityLabel = 'Voltar à tela anterior', ...props }: IconButtonProps) => (
  <SegmentPicker InitialSegmentsChoice={InitialSegmentsCloseButton} FinalSegmentsChoice={FinalSegmentsCloseButton}>
    {(Button) => <Button {...props} accessibilityLabel={accessibilityLabel} />}
  </SegmentPicker>
);

const InitialSegmentsCloseButton = ({ onPress, accessibilityLabel, disabled, style, testID }: IconButtonProps) => (
  <TouchableOpacity
    accessibilityLabel={accessibilityLabel}
    accessibilityRole="button"
    disabled={disabled}
    onPress={onPress}
    style={[styles.initial, style, disabled && styles.disabled]}
    testID={testID}
  >
    <Image source={boldCross} resizeMode="contain" accessibilityLabel="botão de fechar" />
  </TouchableOpacity>
);

const FinalSegmentsCloseButton = (props: IconButtonProps) => (
  <BaseIconButton {...props} getIcon={(look) => <MaterialIcons name="close" {...look} />} />
);

const styles = styleSheet.create({ initial: { padding: 8 }, disabled: { opacity: 0.5 } });

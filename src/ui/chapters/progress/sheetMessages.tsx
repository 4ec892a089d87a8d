import { Image, ScrollView, Text } from 'react-native';
import { emojis } from '@/common/emojis';
import picture from '@/img/icEmojiFeedbackOffline.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { SheetButton, SheetCloseButton, sheetStyles } from './sheetParts';

interface ErrorFeedbackProps {
  message: string;
  onHide: () => void;
  primaryColor: string;
}

export const ErrorFeedback = ({ message, onHide, primaryColor }: ErrorFeedbackProps) => (
  <ScrollView contentContainerStyle={sheetStyles.middle}>
    <Image source={picture} />
    <Text style={sheetStyles.title}>Ops..</Text>
    <Text style={sheetStyles.text}>{message}</Text>
    <Text style={sheetStyles.text}>Verifique a sua internet e tente novamente.</Text>
    <ChipButton color={primaryColor} label="Fechar" onPress={onHide} size="LARGE" uppercase />
  </ScrollView>
);

interface CheckInConfirmationProps {
  onBack: () => void;
  onClose: () => void;
  primaryColor: string;
  studentGroupName: string;
}

export const CheckInConfirmation = ({ onBack, onClose, primaryColor, studentGroupName }: CheckInConfirmationProps) => (
  <>
    <SheetCloseButton onPress={onClose} />
    <ScrollView contentContainerStyle={sheetStyles.middle}>
      <Text style={sheetStyles.title}>{`Capítulo iniciado com ${studentGroupName}`}</Text>
      <Text style={sheetStyles.emoji}>{emojis.raisedHands}</Text>
      <Text style={sheetStyles.text}>
        Seu planejamento foi preenchido. Iniciar os capítulos é muito importante para que os estudantes possam baixar o
        conteúdo e estudar mesmo sem conexão com a internet.
      </Text>
      <SheetButton label="VOLTAR" onPress={onBack} primaryColor={primaryColor} />
    </ScrollView>
  </>
);

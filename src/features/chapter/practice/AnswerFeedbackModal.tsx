import { useState } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import puzzles from '@/img/puzzles.png';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { useSwallowedKeys } from '@/ui/highlights/useSwallowedKeys';
import { RightAnswerAnimation } from './RightAnswerAnimation';

export type AnswerFeedback = 'right' | 'right-last-question' | 'wrong' | 'type-your-answer';

interface AnswerFeedbackModalProps {
  feedbackType: AnswerFeedback;
  visible: boolean;
  primaryColor: string;
  onDismiss(): void;
  onGoToNextExercise(): void;
  onTryAgain(): void;
  onSolutionRequest(): void;
  /** Called once the sheet has slid away. */
  onHide(): void;
}

interface Words {
  header: string;
  text: string;
  button: string;
  action: 'onDismiss' | 'onGoToNextExercise' | 'onTryAgain';
}

const right = { header: 'Mandou bem!', text: 'Você acertou a resposta! Parabéns!' };
const words: Record<AnswerFeedback, Words> = {
  right: {
    header: right.header,
    text: `${right.text} Bora para a próxima questão? :)`,
    button: 'Próxima questão',
    action: 'onGoToNextExercise',
  },
  'right-last-question': { ...right, button: 'Voltar para o capítulo', action: 'onDismiss' },
  wrong: {
    header: 'Foi por pouco!',
    text: 'Por que você não tenta de novo? Temos certeza que você vai mandar bem! :)',
    button: 'Praticar novamente',
    action: 'onTryAgain',
  },
  'type-your-answer': {
    header: 'Que tal responder aqui?',
    text: 'Dessa forma, fica mais fácil pra você conferir e treinar. Mas se você respondeu no seu caderno, tudo bem! :)',
    button: 'Escrever minha resposta',
    action: 'onDismiss',
  },
};

/** How the answer was, and what can be done next. */
export function AnswerFeedbackModal({
  feedbackType,
  visible,
  primaryColor,
  onHide,
  ...acts
}: AnswerFeedbackModalProps) {
  const [hasArrived, setArrived] = useState(false);
  useSwallowedKeys(visible);
  const { header, text, button, action } = words[feedbackType];
  const isRight = feedbackType === 'right' || feedbackType === 'right-last-question';
  return (
    <BottomModal
      onDismissRequest={acts.onDismiss}
      onHide={() => {
        setArrived(false);
        onHide();
      }}
      onShow={() => setArrived(true)}
      visible={visible}
    >
      <View style={styles.content}>
        {isRight && <RightAnswerAnimation playing={hasArrived} />}
        {feedbackType === 'wrong' && <Image source={puzzles} style={styles.picture} />}
        <Text
          accessibilityRole="header"
          style={[styles.header, isRight && styles.right, feedbackType === 'type-your-answer' && styles.smallHeader]}
        >
          {header}
        </Text>
        <Text style={styles.text}>{text}</Text>
        <View style={styles.buttons}>
          <DEPRECATED_ChipButton label={button} onPress={acts[action]} primaryColor={primaryColor} type="primary" />
          <DEPRECATED_ChipButton
            label="Ver resolução"
            onPress={acts.onSolutionRequest}
            primaryColor={primaryColor}
            type="secondary"
          />
        </View>
      </View>
    </BottomModal>
  );
}

const styles = styleSheet.create({
  content: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 28 },
  picture: { height: 61, marginBottom: 12, width: 46 },
  header: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 26,
    marginBottom: 12,
    textAlign: 'center',
  },
  smallHeader: { fontSize: 18 },
  right: { color: colors.GREEN },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 22,
    maxWidth: 420,
    textAlign: 'center',
  },
  buttons: { gap: 8, marginTop: 20 },
});

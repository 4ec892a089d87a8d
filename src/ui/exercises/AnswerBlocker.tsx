import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import padlock from '@/img/padlock.png';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { AnswerCorrectness } from '@/model/answers/questions';

interface AnswerBlockerProps {
  /** How the last answer was judged. */
  blockerType: AnswerCorrectness;
  onSolutionRequest?: () => void;
}

const hidden = 'Nós escondemos a resposta caso você queira praticar novamente. ';
const more = 'Vai que você quer praticar mais...';
const texts: Record<AnswerCorrectness, { title: string; text: ReactNode }> = {
  wrongChoice: {
    title: 'Que tal praticar novamente?',
    text: 'Da última vez você não acertou a resposta. Você quer praticar novamente ou quer ver a resolução?',
  },
  correctChoice: {
    title: more,
    text: (
      <Text>
        {`${hidden}Da última vez você `}
        <Text style={{ fontFamily: 'Lato-Bold' }}>acertou a resposta</Text>! Quer refazer ou ver a resolução?
      </Text>
    ),
  },
  essay: { title: more, text: `${hidden}Quer refazer ou ver a resolução?` },
};

/** Stands in place of an earlier answer, which is hidden in case the student wants to practise once more. */
export function AnswerBlocker({ blockerType, onSolutionRequest }: AnswerBlockerProps) {
  const { title, text } = texts[blockerType];
  return (
    <View style={styles.panel}>
      <Image source={padlock} style={styles.padlock} />
      <Text style={[styles.text, styles.title]}>{title}</Text>
      <Text style={styles.text}>{text}</Text>
      <View style={styles.action}>
        <NativeTouchable accessibilityRole="button" onPress={onSolutionRequest}>
          <View style={styles.button}>
            <Text style={styles.label}>VER RESOLUÇÃO</Text>
          </View>
        </NativeTouchable>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  panel: { alignItems: 'center', backgroundColor: colors.NEUTRAL_XXLIGHT, gap: 16, margin: 16, paddingTop: 24 },
  padlock: { height: 65, width: 65 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    paddingHorizontal: 16,
    textAlign: 'center',
  },
  title: { fontFamily: 'Lato-Bold' },
  action: { alignSelf: 'stretch' },
  button: { alignItems: 'center', justifyContent: 'center', minHeight: 50 },
  label: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14 },
});

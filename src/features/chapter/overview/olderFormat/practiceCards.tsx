import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image, Text, View } from 'react-native';
import { track } from '@/common/reports/track';
import { padDigits } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import medal from '@/img/medal.png';
import rocket from '@/img/rocket.png';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

/** How many exercises the student has done, and how. */
export interface PracticeCounts {
  answeredEssay: number;
  correctChoice: number;
  wrongChoice: number;
  totalExercises: number;
}

/** The card is as high as its neighbours, and has no room for larger letters. */
const ofCard = { maxFontSizeMultiplier: 1.2 };

export function CallToPracticeCard({ userName, onPress }: { userName: string; onPress(): void }) {
  function begin() {
    track('Chapter - Init Exercises Practice');
    onPress();
  }
  return (
    <NativeTouchable onPress={begin} useForeground>
      <View style={styles.card}>
        <Image accessibilityLabel="" source={rocket} />
        <Text {...ofCard} numberOfLines={1} style={styles.title}>{`Hey, ${userName},`}</Text>
        <Text {...ofCard} style={[styles.text, styles.centred]}>
          Responda os exercícios e tenha acesso ao gabarito.
        </Text>
        <Text {...ofCard} style={styles.button}>
          COMEÇAR
        </Text>
      </View>
    </NativeTouchable>
  );
}

export function PracticeResultCard({
  primaryColor,
  totalExercises,
  ...counts
}: PracticeCounts & { primaryColor: string }) {
  const { answeredEssay, correctChoice, wrongChoice } = counts;
  const choices = correctChoice + wrongChoice;
  return (
    <View style={[styles.card, styles.result]}>
      <View style={styles.row}>
        <MaterialCommunityIcons color={primaryColor} name="bullhorn" size={28} />
        <Text {...ofCard} style={[styles.title, styles.besideIcon]}>
          Como você está indo:
        </Text>
      </View>
      <Count name="Questões respondidas:" value={`${answeredEssay + choices}/${totalExercises}`} />
      <Count name="Dissertativas:" value={padDigits(answeredEssay, 2)} />
      <View style={styles.line} />
      <Count name="Alternativas:" value={padDigits(choices, 2)} />
      <View style={styles.row}>
        <Count color={colors.GREEN} icon="check-circle" name="Acertos:" value={correctChoice} />
        <Count color={colors.STRONG_RED} icon="close-circle" name="Erros:" value={wrongChoice} />
      </View>
    </View>
  );
}

interface CountProps {
  name: string;
  value: number | string;
  icon?: GlyphName<'MaterialCommunityIcons'>;
  color?: string;
}

const Count = ({ name, value, icon, color }: CountProps) => (
  <View style={styles.row}>
    {icon && <MaterialCommunityIcons color={color} name={icon} size={16} />}
    <Text {...ofCard} style={[styles.text, styles.bold]}>
      {`${name} `}
      <Text style={styles.text}>{value}</Text>
    </Text>
  </View>
);

export const CongratulationsCard = () => (
  <View style={[styles.card, styles.congratulations]}>
    <Image accessibilityLabel="" source={medal} />
    <Text {...ofCard} style={[styles.title, styles.white]}>
      Mandou bem! Uhuu
    </Text>
    <Text {...ofCard} style={[styles.text, styles.centred, styles.white]}>
      Você acertou todas as alternativas e respondeu ou conferiu a resolução das dissertativas.
    </Text>
  </View>
);

const styles = styleSheet.create({
  card: { alignItems: 'center', gap: 8, height: '100%', justifyContent: 'center', padding: 16 },
  result: { alignItems: 'flex-start' },
  congratulations: { backgroundColor: colors.BLUE_TWO, borderRadius: 5 },
  row: { alignItems: 'center', columnGap: 8, flexDirection: 'row' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  besideIcon: { flex: 1 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  centred: { textAlign: 'center' },
  white: { color: colors.NEUTRAL_LIGHTEST },
  button: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 14, paddingTop: 8 },
  line: { alignSelf: 'stretch', backgroundColor: colors.NEUTRAL_LIGHT, height: 1 },
});

import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import icoEvoluindo from '@/img/icoEvoluindo.png';
import icoMandouBem from '@/img/icoMandouBem.png';
import icoParaVivenciar from '@/img/icoParaVivenciar.png';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import type { ActivityPerformanceLevel } from '@/model/activities/reportTexts';
import { animationDuration } from './animationDuration';
import { Shimmer } from './Shimmer';
import { useTimeout } from './useTimeout';

const looks: Record<
  ActivityPerformanceLevel,
  { icon: number; title: string; subtitle: string; backgroundColor: string; color: string }
> = {
  LOW: {
    icon: icoParaVivenciar,
    title: 'Explorando!',
    subtitle: 'É importante respeitar nosso próprio ritmo de aprendizado, se auto-avaliar e tentar novamente.',
    backgroundColor: colors.FEEDBACK_INFORMATION_LIGHT,
    color: colors.FEEDBACK_INFORMATION_DARKEST,
  },
  MEDIUM: {
    icon: icoEvoluindo,
    title: 'Evoluindo!',
    subtitle: 'Você está entendendo bem do assunto! Continue praticando para melhorar cada vez mais.',
    backgroundColor: colors.FEEDBACK_POSITIVE_LIGHTEST,
    color: colors.FEEDBACK_POSITIVE_DARKEST,
  },
  HIGH: {
    icon: icoMandouBem,
    title: 'Mandou bem!',
    subtitle: 'Parabéns por não desistir! Se esforçar vale a pena :) ',
    backgroundColor: colors.FEEDBACK_ATTENTION_LIGHT,
    color: colors.FEEDBACK_ATTENTION_DARKEST,
  },
};

/** Encourages the student, in words that depend on the grade. They fade in after a second. */
export function MotivationalCard({ performanceLevel }: { performanceLevel: ActivityPerformanceLevel }) {
  const { icon, title, subtitle, backgroundColor, color } = looks[performanceLevel];
  const fontFamily = useSegmentFont();
  const boldFamily = useSegmentFont('Bold');
  const isDue = useTimeout(animationDuration.CARD_SHIMMER);
  const isThere = useTimeout(animationDuration.CARD_FADE, isDue);
  const opacity = useFadeIn(isDue);
  return (
    <View style={[styles.card, { backgroundColor }]}>
      {!isThere && (
        <Animated.View style={[StyleSheet.absoluteFill, { opacity: Animated.subtract(1, opacity) }]}>
          <Shimmer />
        </Animated.View>
      )}
      <View style={styles.badge}>
        <Animated.Image accessibilityLabel="" source={icon} style={[styles.icon, { opacity }]} />
      </View>
      <Animated.View style={[styles.texts, { opacity }]}>
        <Text style={[styles.title, { color, fontFamily: boldFamily }]}>{title}</Text>
        <Text style={[styles.subtitle, { color, fontFamily }]}>{subtitle}</Text>
      </Animated.View>
    </View>
  );
}

function useFadeIn(isDue: boolean) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isDue) return;
    const fade = Animated.timing(opacity, { toValue: 1, duration: animationDuration.CARD_FADE, useNativeDriver: true });
    fade.start();
    return () => fade.stop();
  }, [isDue, opacity]);
  return opacity;
}

const styles = styleSheet.create({
  card: {
    alignItems: 'center',
    borderRadius: 8,
    flexDirection: 'row',
    gap: 16,
    maxWidth: 900,
    minHeight: 136,
    overflow: 'hidden',
    padding: 16,
  },
  badge: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 36,
    height: 72,
    justifyContent: 'center',
    width: 72,
  },
  icon: { height: 40, width: 40 },
  texts: { flex: 1, gap: 4 },
  title: { fontSize: 20 },
  subtitle: { fontSize: 16, lineHeight: 22 },
});

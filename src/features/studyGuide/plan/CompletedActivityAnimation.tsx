/*
 * Shows the badge animation for the kind of step just done, under a congratulation, and then a
 * button that leads back to the plan. The button is laid out from the start and merely hidden for
 * the first 600 ms, so nothing moves when it appears.
 */
import { useContext, useEffect, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { requireRecord } from '@/common/invariant';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { useWayOut } from '@/kit/useWayOut';
import type { ActivityKind } from '@/model/studyGuide/joinWeek';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { badgeAnimations } from '../badgeAnimation';

interface CompletedActivityAnimationProps {
  activityKind: ActivityKind;
  onClose(): void;
}

/** In ms. */
const buttonDelay = 600;

/** Celebrates a step that is done. */
export function CompletedActivityAnimation({ activityKind, onClose }: CompletedActivityAnimationProps) {
  // The kind selects the animation, so a new kind needs its own entry in badgeAnimations.
  const animation = requireRecord(badgeAnimations[activityKind], 'Expected the kind of step that is done');
  // Drives three things at once: opacity hides the button from sight, pointerEvents from touch and
  // aria-hidden from screen readers. Opacity alone would leave it pressable.
  const [isButtonShown, setButtonShown] = useState(false);
  const close = useWayOut(onClose);
  // A window 640 high leaves 340 for the animation; from 700 up it stays at 400.
  const { windowHeight } = useContext(OrientationContext);
  // In a low window the animation is smaller: else the button below it would be out of sight.
  const height = Math.min(400, windowHeight - 300);
  // Runs once, so the delay counts from the first showing. The cleanup stops the timer if the
  // screen closes earlier.
  useEffect(() => {
    const timer = setTimeout(() => setButtonShown(true), buttonDelay);
    return () => clearTimeout(timer);
  }, []);
  return (
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content} style={styles.screen}>
      <Text accessibilityRole="header" style={styles.title}>
        Parabéns! Você concluiu!
      </Text>
      <VectorAnimation playing source={animation} style={[styles.animation, { height }]} />
      <View
        aria-hidden={!isButtonShown}
        pointerEvents={isButtonShown ? 'auto' : 'none'}
        style={!isButtonShown && styles.hidden}
      >
        <ChipButton
          color={StudyGuideColors.ORANGE}
          label="Voltar para o meu plano"
          onPress={close}
          size="LARGE"
          uppercase
        />
      </View>
    </ScrollView>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_DARKEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, justifyContent: 'center', paddingVertical: 24 },
  title: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 24,
    paddingHorizontal: 16,
    textAlign: 'center',
  },
  animation: { maxWidth: 768, width: '100%' },
  hidden: { opacity: 0 },
});

/*
 * Plays a looping animation with a caption that changes once, after two seconds, from a greeting
 * with the student's name to a piece of advice. It knows nothing of the plan's progress, so the
 * caller has to remove it when the plan is there.
 */
import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { LiveText } from '@/kit/feedback/LiveText';
import { VectorAnimation } from '@/platform/media/VectorAnimation';
import { planAnimation } from './planAnimation';

/** In ms. */
const firstCaptionLength = 2000;

/** Shown while the school makes the plan. */
export function CreatingStudyPlanAnimation({ name }: { name: string }) {
  const [hasWaited, setHasWaited] = useState(false);
  // The empty list of dependencies starts the timer once per mount, so a new `name` doesn't
  // restart it. The cleanup stops it if the plan comes within the two seconds.
  useEffect(() => {
    const timer = setTimeout(() => setHasWaited(true), firstCaptionLength);
    return () => clearTimeout(timer);
  }, []);
  return (
    <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.content} style={styles.page}>
      <VectorAnimation loop playing source={planAnimation} style={styles.animation} />
      <LiveText style={styles.caption}>
        {hasWaited ? 'Aproveite o plano para rever os capítulos' : `Criando um plano perfeito para você, ${name}`}
      </LiveText>
    </ScrollView>
  );
}

/**
 * `flexGrow` lets short content fill the page and be centred, while taller content can still
 * scroll.
 */
const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_DARKEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', padding: 24 },
  animation: { height: 300, width: 300 },
  caption: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
});

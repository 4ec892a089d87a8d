/*
 * Draws the card of one day: a header that folds it, a list of basic steps, a list of
 * complementary ones and, at times, confetti. Each list appears only if it has steps. When a basic
 * step is finished, its card reports the id through ActivityList to useCelebration, which decides
 * whether the confetti falls.
 */
import { memo, useCallback, useEffect, useState } from 'react';
import { View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Confetti } from '@/kit/feedback/Confetti';
import { useLatest } from '@/kit/useLatest';
import { getCompletionStats, isBasicTrainingFinished } from '@/model/studyGuide/completion';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import { ActivityList } from './ActivityList';
import { StudyPlanEmptyDay } from './StudyPlanEmptyDay';
import { WeekDayHeader } from './WeekDayHeader';

interface StudyPlanWeekDayProps {
  name: string;
  color: string;
  activities: readonly ShownActivity[];
  /**
   * Read on the first render alone: a later change neither folds nor unfolds the day.
   */
  startsExpanded: boolean;
  studyPlanId: string;
}

/** In ms. All the confetti has fallen before this time is over. */
const celebrationLength = 7000;

/** One day of the plan. Folded it draws nothing but its header. */
export const StudyPlanWeekDay = memo(function StudyPlanWeekDay({
  name,
  color,
  activities,
  startsExpanded,
  studyPlanId,
}: StudyPlanWeekDayProps) {
  const [isExpanded, setExpanded] = useState(startsExpanded);
  // The callback goes to the basic list and not to the complementary one, so finishing an extra
  // step starts no confetti.
  const [isCelebrating, celebrateIfFinished] = useCelebration(activities);
  // Counts for each kind. Two of three basic steps done give the title 'Treino básico (2/3)'.
  const { basic, complementary } = getCompletionStats(activities);
  return (
    <View style={styles.card}>
      <WeekDayHeader
        color={color}
        count={activities.length}
        isExpanded={isExpanded}
        isFinished={isBasicTrainingFinished(activities)}
        name={name}
        onToggle={() => setExpanded(!isExpanded)}
      />
      {isExpanded && (
        <View style={styles.body}>
          {activities.length === 0 && <StudyPlanEmptyDay />}
          {basic.total > 0 && (
            <ActivityList
              activities={activities.filter(({ kind }) => kind === 'basic')}
              color={StudyGuideColors.ORANGE}
              onFinishActivity={celebrateIfFinished}
              studyPlanId={studyPlanId}
              title={`Treino básico (${basic.completed}/${basic.total})`}
              titleHighlightedWord="básico"
            />
          )}
          {complementary.total > 0 && (
            <ActivityList
              activities={activities.filter(({ kind }) => kind === 'complementary')}
              color={StudyGuideColors.BLUE}
              studyPlanId={studyPlanId}
              title={`Quero ir além (${complementary.completed}/${complementary.total})`}
              titleHighlightedWord="além"
            />
          )}
        </View>
      )}
      {isCelebrating && <Confetti pieceCount={1500} />}
    </View>
  );
});

/**
 * Celebrates when the student comes back from a step and all of the day's "Treino básico" is done, but not if the card
 * shows another week by then.
 */
function useCelebration(activities: readonly ShownActivity[]) {
  const [isCelebrating, setCelebrating] = useState(false);
  // Lets the callback read the steps as they are when it is called, not as they were when the step
  // was opened. It also keeps the callback the same between renders, which the memoized cards rely
  // on.
  const latest = useLatest(activities);
  useEffect(() => {
    // The timer starts when the celebration does. Another finished step meanwhile sets true again,
    // which changes nothing, so the 7 seconds are not prolonged.
    if (!isCelebrating) return;
    const timer = setTimeout(() => setCelebrating(false), celebrationLength);
    return () => clearTimeout(timer);
  }, [isCelebrating]);
  const celebrateIfFinished = useCallback(
    (activityId: string) => {
      // A step that belongs to another week is not in the current list, so its id finds no match
      // and nothing is celebrated.
      const isOfDay = latest.current.some((activity) => activity.activityId === activityId);
      if (isOfDay && isBasicTrainingFinished(latest.current)) setCelebrating(true);
    },
    [latest],
  );
  return [isCelebrating, celebrateIfFinished] as const;
}

const styles = styleSheet.create({
  card: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderRadius: 8, overflow: 'hidden' },
  body: { gap: 24, padding: 16 },
});

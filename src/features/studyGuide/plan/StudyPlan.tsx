/*
 * Lays out a week: the summaries of all its steps on top, then a card for each day from Monday to
 * Friday. It also reports where each day begins, adding two heights that come from separate layout
 * events.
 */
import { useCallback, useRef } from 'react';
import { View } from 'react-native';
import { StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import { StudyPlanWeekDay } from './StudyPlanWeekDay';
import { TrainingSummaries } from './TrainingSummaries';

interface StudyPlanProps {
  /**
   * Keyed by the number of the day, so '1' holds the steps of Monday. A day without a key is shown
   * as empty.
   */
  studyPlanActivitiesByDay: Readonly<Record<string, readonly ShownActivity[]>>;
  studyPlanId: string;
  /** 0 is Sunday. */
  currentWeekDay: number;
  /** Called after each layout, with how far down the day begins. */
  registerWeekdayPosition(day: number, position: number): void;
}

/**
 * The days that get a card, in order. When currentWeekDay is 0 or 6, no card starts expanded.
 */
const weekDays = [
  { day: 1, name: 'Segunda', color: StudyGuideColors.PURPLE },
  { day: 2, name: 'Terça', color: StudyGuideColors.PINK },
  { day: 3, name: 'Quarta', color: StudyGuideColors.DARK_GREEN },
  { day: 4, name: 'Quinta', color: StudyGuideColors.GREEN },
  { day: 5, name: 'Sexta', color: StudyGuideColors.LILAC },
];
/**
 * One shared array, so that a day without steps gets the same reference on each render and its
 * memoized card can skip the work.
 */
const nothing: readonly ShownActivity[] = [];

/** What a student should do in a week, day by day. */
export function StudyPlan({
  studyPlanActivitiesByDay,
  studyPlanId,
  currentWeekDay,
  registerWeekdayPosition,
}: StudyPlanProps) {
  // Kept in a ref, since a new measurement should not cause a render.
  const measured = useRef({ headerHeight: 0, days: new Map<number, number>() });
  const tell = useCallback(
    (day: number) => {
      const { headerHeight, days } = measured.current;
      const position = days.get(day);
      // Waits until both parts are known, whichever comes first. A header of 200 and a day at 340
      // are told as 540.
      if (headerHeight > 0 && position !== undefined) registerWeekdayPosition(day, headerHeight + position);
    },
    [registerWeekdayPosition],
  );
  return (
    <View>
      <View
        onLayout={({ nativeEvent }) => {
          // A change in the header's height shifts all the days, so each one measured so far is
          // told again.
          measured.current.headerHeight = nativeEvent.layout.height;
          for (const { day } of weekDays) tell(day);
        }}
      >
        <TrainingSummaries activities={Object.values(studyPlanActivitiesByDay).flat()} />
      </View>
      <CenteredGrid>
        {weekDays.map(({ day, ...look }) => (
          <View
            key={day}
            onLayout={({ nativeEvent }) => {
              measured.current.days.set(day, nativeEvent.layout.y);
              tell(day);
            }}
            style={styles.day}
          >
            <StudyPlanWeekDay
              {...look}
              activities={studyPlanActivitiesByDay[day] ?? nothing}
              startsExpanded={day === currentWeekDay}
              studyPlanId={studyPlanId}
            />
          </View>
        ))}
      </CenteredGrid>
    </View>
  );
}

const styles = styleSheet.create({ day: { paddingBottom: 16 } });

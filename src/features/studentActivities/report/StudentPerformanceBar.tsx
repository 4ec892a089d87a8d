import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';
import { StackedBar } from '@/kit/feedback/StackedBar';
import { animationDuration } from './animationDuration';
import { getStudentPerformanceBarEntries, type StudentPerformance } from './studentPerformanceBarEntries';

/** The grade as a bar with a number. Both grow from 0 up to the grade. */
export function StudentPerformanceBar(performance: StudentPerformance) {
  const animatedGrade = useAnimatedGrade(performance.percentualGrade, animationDuration.PERFORMANCE_BAR);
  const [{ customText }] = getStudentPerformanceBarEntries(performance);
  return (
    <View accessibilityLabel={customText} accessible>
      <StackedBar entries={getStudentPerformanceBarEntries(performance, animatedGrade)} height={40} textFontSize={24} />
    </View>
  );
}

/** Counts up to the grade. If the grade changes, the count goes on from the number that it has reached. */
function useAnimatedGrade(percentualGrade: number, duration: number) {
  const [grade] = useState(() => new Animated.Value(0));
  const [shownGrade, setShownGrade] = useState(0);
  useEffect(() => {
    const listener = grade.addListener(({ value }) => setShownGrade(value));
    const countUp = Animated.timing(grade, { toValue: percentualGrade, duration, useNativeDriver: false });
    countUp.start();
    return () => {
      countUp.stop();
      grade.removeListener(listener);
    };
  }, [grade, percentualGrade, duration]);
  return shownGrade;
}

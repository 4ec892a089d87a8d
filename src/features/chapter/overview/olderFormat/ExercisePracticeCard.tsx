import { useEffect, useRef } from 'react';
import { track } from '@/common/reports/track';
import { CallToPracticeCard, CongratulationsCard, type PracticeCounts, PracticeResultCard } from './practiceCards';

interface ExercisePracticeCardProps extends PracticeCounts {
  userName: string;
  primaryColor: string;
  onPress(): void;
}

/** Invites a student to practise, tells how that goes, and in the end congratulates. */
export function ExercisePracticeCard({ userName, primaryColor, onPress, ...counts }: ExercisePracticeCardProps) {
  const { answeredEssay, correctChoice, wrongChoice, totalExercises } = counts;
  const right = answeredEssay + correctChoice;
  const isDone = right === totalExercises;
  // The answer that completes the practice sends the analytics event. Later visits, with all answers there, send none.
  const told = useRef({ right, totalExercises });
  useEffect(() => {
    const isNews = told.current.right !== right || told.current.totalExercises !== totalExercises;
    told.current = { right, totalExercises };
    if (isNews && isDone) {
      track('Chapter - Student got all answers right');
    }
  }, [right, totalExercises, isDone]);

  if (isDone) return <CongratulationsCard />;
  if (right + wrongChoice > 0) return <PracticeResultCard {...counts} primaryColor={primaryColor} />;
  return <CallToPracticeCard onPress={onPress} userName={userName} />;
}

import { useEffect, useEffectEvent } from 'react';
import { getFirstPart } from '@/common/stringUtils';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { Toast } from '@/kit/feedback/Toast';
import { getHandInObstacles, getPhotoAdvice } from '@/model/activities/handInObstacles';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';

interface MissingAnswersToastProps {
  activityId: string;
  exercises: ExerciseV2[];
  lostPhotoURIs: readonly string[];
  onDismiss(): void;
}

/** Tells what keeps homework from being handed in. Updates with each answer, and closes after the last one. */
export function MissingAnswersToast({ activityId, exercises, lostPhotoURIs, onDismiss }: MissingAnswersToastProps) {
  const text = useAppSelector((state) => {
    const { photoUploads, user } = state;
    const answers = getMyActivityAnswers(state, { activityId });
    const obstacles = getHandInObstacles({ exercises, answers, photoUploads }, lostPhotoURIs);
    const count = obstacles.unsubmittableExercises.length;
    if (count === 0) return null;
    const missing = `${getFirstPart(user.name)}, falta responder ${count} ${count < 2 ? 'questão' : 'questões'}`;
    return [missing, getPhotoAdvice(obstacles)].filter(Boolean).join('. ');
  });
  const leave = useEffectEvent(onDismiss);
  useEffect(() => {
    if (!text) leave();
  }, [text]);
  return text && <Toast onDismiss={onDismiss} text={text} type="error" />;
}

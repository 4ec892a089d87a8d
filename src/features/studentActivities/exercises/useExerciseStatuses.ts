import { useMemo } from 'react';
import { areListsShallowEqual, areObjectsShallowEqual } from '@/common/utils';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getExerciseAnswersStatuses } from '@/model/answers/isAnswered';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AppState } from '@/store/appReducer';
import { useAppSelector } from '@/store/hooks';

interface Work {
  activityId: string;
  exercises: ExerciseV2[];
  /** Photos whose files are gone from the device. */
  lostPhotoURIs: readonly string[];
  /** In the report only what has reached the school counts. */
  isReportView: boolean;
}

/**
 * Which exercises are answered, and which photos keep a hand-in back. Neither changes with each typed letter: otherwise
 * the whole screen would be drawn again.
 */
export function useExerciseStatuses({ activityId, exercises, lostPhotoURIs, isReportView }: Work) {
  const getAnswers = (state: AppState) => getMyActivityAnswers(state, { activityId, hasActivityEnded: isReportView });
  const badPhotos = useAppSelector((state) => {
    const isBad = (uri: string) => state.photoUploads[uri]?.failed || lostPhotoURIs.includes(uri);
    return Object.values(getAnswers(state))
      .flat()
      .flatMap(({ exerciseId, questionId, photoURIs }) =>
        photoURIs.filter(isBad).map((uri) => JSON.stringify({ exerciseId, questionId, uri })),
      );
  }, areListsShallowEqual);

  const failedPhotoUploadsByExerciseId = useMemo(() => {
    const failed = Object.fromEntries(exercises.map((exercise) => [exercise.exerciseId, {}])) as Record<
      string,
      Record<string, string[]>
    >;
    for (const { exerciseId, questionId, uri } of badPhotos.map((one) => JSON.parse(one))) {
      const ofExercise = failed[exerciseId];
      if (ofExercise) ofExercise[questionId] = [...(ofExercise[questionId] ?? []), uri];
    }
    return failed;
  }, [badPhotos, exercises]);

  const rejectedIds = Object.keys(failedPhotoUploadsByExerciseId).filter(
    (id) => Object.keys(failedPhotoUploadsByExerciseId[id] ?? {}).length > 0,
  );
  const exerciseAnswerStatusesById = useAppSelector(
    (state) => getExerciseAnswersStatuses(getAnswers(state), exercises, rejectedIds),
    areObjectsShallowEqual,
  );
  return { exerciseAnswerStatusesById, failedPhotoUploadsByExerciseId };
}

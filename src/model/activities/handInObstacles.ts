import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import { getUnansweredExercises } from '@/model/answers/isAnswered';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';

/** Keyed by the photo's address on the device. */
type PhotoUploads = Readonly<Record<string, { failed?: boolean; success?: boolean }>>;

export interface Work {
  exercises: ExerciseV2[];
  answers: AnswersByExerciseId;
  photoUploads: PhotoUploads;
}

/** What keeps an activity from being handed in. */
export interface HandInObstacles {
  exerciseIdsWithInvalidPhotoURIs: string[];
  exerciseIdsWithFailedPhotoUploads: string[];
  /** First exercises without an answer or with a lost photo, then those with a failed photo. Some stand here twice. */
  unsubmittableExercises: ExerciseV2[];
}

const getPhotoURIs = (answers: AnswersByExerciseId, { exerciseId }: Pick<ExerciseV2, 'exerciseId'>) =>
  (answers[exerciseId] ?? []).flatMap(({ photoURIs }) => photoURIs);

/** The photos that only the device has: if their file is gone, they are lost. */
export const getPhotosToLookFor = ({ exercises, answers, photoUploads }: Work) =>
  exercises
    .flatMap((exercise) => getPhotoURIs(answers, exercise))
    .filter((uri) => !uri.startsWith('http') && !photoUploads[uri]?.success);

const getExerciseIdsWithPhotos = (
  { exercises, answers }: Omit<Work, 'photoUploads'>,
  isMeant: (uri: string) => boolean,
) => exercises.filter((exercise) => getPhotoURIs(answers, exercise).some(isMeant)).map(({ exerciseId }) => exerciseId);

export function getHandInObstacles(work: Work, lostPhotoURIs: readonly string[]): HandInObstacles {
  const { exercises, answers, photoUploads } = work;
  const lostIds = getExerciseIdsWithPhotos(work, (uri) => lostPhotoURIs.includes(uri));
  const failedIds = getExerciseIdsWithPhotos(work, (uri) => photoUploads[uri]?.failed === true);
  return {
    exerciseIdsWithInvalidPhotoURIs: lostIds,
    exerciseIdsWithFailedPhotoUploads: failedIds,
    unsubmittableExercises: [
      ...getUnansweredExercises(answers, exercises, lostIds),
      ...exercises.filter(({ exerciseId }) => failedIds.includes(exerciseId)),
    ],
  };
}

/** What the student has to do about photos that stand in the way; null without any. */
export function getPhotoAdvice({
  exerciseIdsWithInvalidPhotoURIs: withLost,
  exerciseIdsWithFailedPhotoUploads: withRefused,
}: Omit<HandInObstacles, 'unsubmittableExercises'>): string | null {
  if (withLost.length > 0) {
    return 'Uma foto da sua resposta não está mais no aparelho. Remova-a ou escolha outra.';
  }
  return withRefused.length > 0 ? 'Uma foto da sua resposta não pôde ser enviada. Remova-a ou escolha outra.' : null;
}

/*
 * Shows the photos of one answer in a read-only PhotosManager. The answer is found in the store by
 * homework, member, exercise and question, and its photo URIs are put into local state when the
 * scene opens. The selected index, also local, picks the URI that a rotation applies to, while the
 * rotations are read live from the store. Closing pops the navigator.
 */
import { useState } from 'react';
import { padDigits } from '@/common/stringUtils';
import { getAnsweredActivity } from '@/data/selectors/activityFeedbacks';
import { getFontScale } from '@/data/selectors/fontScale';
import type { ScreenNavigator } from '@/kit/navigation';
import { getAnswer } from '@/model/answers/getAnswer';
import { useAppSelector, useIsStudent } from '@/store/hooks';
import { PhotosManager } from '@/ui/photos/PhotosManager';
import { usePhotoRotation } from '@/ui/photos/usePhotoRotation';

interface ExercisePhotosViewerSceneProps {
  homeworkId: string;
  /** Whose answer it is. */
  memberId: string;
  exerciseId: string;
  questionId: string;
  navigator: ScreenNavigator;
}

/** The photos of a student's answer, for whoever corrects it. */
export function ExercisePhotosViewerScene({
  homeworkId,
  memberId,
  exerciseId,
  questionId,
  navigator,
}: ExercisePhotosViewerSceneProps) {
  const answer = useAppSelector((state) => getAnswer(state.answers[homeworkId]?.[memberId], exerciseId, questionId));
  // Kept from the opening: an answer that changes meanwhile must not take away the photo that is looked at.
  const [photoURIs] = useState(() => (answer?.photoURIs ?? []).filter(Boolean));
  // With no photos the index is -1, so photoURIs[-1] is undefined and the rotation handler below
  // does nothing.
  const [selectedIndex, select] = useState(photoURIs.length > 0 ? 0 : -1);
  // Place of the exercise in the activity, from 1: index 2 gives 3. An activity that isn't found
  // and an exercise that isn't in it both give -1, hence 0, and the header then has no text.
  const number = useAppSelector(
    (state) => (getAnsweredActivity(state, { homeworkId })?.exerciseIds.indexOf(exerciseId) ?? -1) + 1,
  );
  const photosRotationByURI = useAppSelector((state) => state.photosRotationByURI);
  const scale = useAppSelector(getFontScale);
  const mayTurn = !useIsStudent();
  const turn = usePhotoRotation();
  const photoURI = photoURIs[selectedIndex];
  return (
    <PhotosManager
      headerText={number > 0 ? `Questão ${padDigits(number, 2)}` : undefined}
      onClosePress={() => navigator.pop()}
      onPhotoRotationChange={(changeInDegrees) => photoURI && turn({ changeInDegrees, photoURI })}
      onSelectedIndexChange={select}
      photoURIs={photoURIs}
      photosRotationByURI={photosRotationByURI}
      readOnly
      scale={scale}
      selectedIndex={selectedIndex}
      shouldShowPhotoRotationButtons={mayTurn}
    />
  );
}

import { imagePickerSettingsForActivities } from '@/common/constants';
import { logError } from '@/common/reports/log';
import { getMyActivity, getMyAnswer } from '@/data/selectors/myAnswer';
import { isActivityClosedForStudent } from '@/model/activities/studentDelivery';
import { fields, listOf, text } from '@/model/adapters/readers';
import { folders, readText, remove, writeText } from '@/platform/files/files';
import { takeReturned } from '@/platform/media/photos';
import type { Deferred } from '@/store/deferredActions';
import { saveAnswer } from './answers';
import { uploadPhotos } from './photoUpload';

interface PickedFor {
  activityId: string;
  exerciseId: string;
  questionId: string;
  /** Which stand beside the new one. */
  photoURIs: string[];
}

/** No slice: it has to lie on the device before the camera opens. */
const place = `${folders.documents}/photoBehindCamera.json`;

let written = Promise.resolve();

/** Android may end the app behind the camera. The photo then has to know its answer. */
export const rememberPick =
  (answer: PickedFor): Deferred =>
  (_, getState) => {
    const { membershipId } = getState().user;
    written = writeText(place, JSON.stringify({ ...answer, memberId: membershipId })).catch(logError);
  };

/** A pick may end before its note is written. */
export const forgetPick = () => void written.then(() => remove(place)).catch(logError);

/** Puts a photo that was taken for an answer while the app was gone into it. */
export const returnPhoto = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const remembered = await readText(place);
  if (!remembered) return;
  await remove(place);
  const { quality, maxSize } = imagePickerSettingsForActivities;
  const returned = await takeReturned({ quality, maxWidth: maxSize, maxHeight: maxSize });
  const read = fields(JSON.parse(remembered));
  const question = {
    activityId: read('activityId', text),
    exerciseId: read('exerciseId', text),
    questionId: read('questionId', text),
  };
  const { user } = getState();
  const activity = getMyActivity(getState(), question.activityId);
  const isTooLate = activity && isActivityClosedForStudent(activity);
  if (returned.length === 0 || isTooLate || read('memberId', text) !== user.membershipId) return;
  const taken = returned.map(({ address }) => address);
  const { choiceId = null, textAnswer = null, attachments = [] } = getMyAnswer(getState(), question) ?? {};
  dispatch(
    saveAnswer({
      ...question,
      photoURIs: [...read('photoURIs', listOf(text)), ...taken],
      choiceId,
      textAnswer,
      attachments,
    }),
  );
  dispatch(uploadPhotos(user.token, taken));
};

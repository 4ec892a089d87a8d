import { difference } from 'es-toolkit';
import { logError } from '@/common/reports/log';
import { holdUnsavedWork } from '@/common/unsavedWork';
import { createRequestQueue } from '@/data/network/requestQueue';
import { getMyActivity, getMyAnswer } from '@/data/selectors/myAnswer';
import type { PickedImage } from '@/kit/media/imagePicker';
import { isExam } from '@/model/activities/kinds';
import { hasBeenSubmitted, isClosedBySchool } from '@/model/activities/studentDelivery';
import { fields, flag, listOf, text } from '@/model/adapters/readers';
import { imagePickerSettingsForActivities } from '@/model/answers/photoSettings';
import { folders, readText, remove, writeText } from '@/platform/files/files';
import { takeReturned } from '@/platform/media/photos';
import type { AppState } from '@/store/appReducer';
import { type Deferred, isSessionOpen } from '@/store/deferredActions';
import { toPresentFolder } from '@/store/persistence/fixLocalIOSImageURIs';
import { saveAnswer } from './answers';
import { uploadPhotos } from './photoUpload';

interface Question {
  activityId: string;
  exerciseId: string;
  questionId: string;
}
interface PickedFor extends Question {
  /** Those picked so far, saved or not. */
  photoURIs: string[];
}

/** No slice: it has to lie on the device before the camera opens. */
const place = `${folders.documents}/photoBehindCamera.json`;

/** A pick may end, or be returned, before its note is written. */
const inTurn = createRequestQueue();

/** Android may end the app behind the camera, and any phone while photos are put together. They then know their answer. */
export const rememberPick =
  (answer: PickedFor): Deferred =>
  (_, getState) => {
    const { membershipId } = getState().user;
    const isFinal = getMyAnswer(getState(), answer)?.isFinal;
    inTurn(() => writeText(place, JSON.stringify({ ...answer, memberId: membershipId, isFinal }))).catch(logError);
  };

export const forgetPick = () => inTurn(() => remove(place)).catch(logError);

/**
 * Follows a pick to its end: photos come some seconds after the camera has closed, as they are made smaller first. `show`
 * takes them, unless the page that puts them together has gone, or a hand-in waits for them. Then their answer does.
 */
export const followPick =
  (
    question: Question,
    pick: Promise<PickedImage[]>,
    show: (photos: PickedImage[]) => boolean,
  ): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    let isWaitedFor = false;
    const take = async () => {
      const photos = await pick;
      // On a shared phone somebody else may have signed in meanwhile.
      if (!isSessionOpen(dispatch)) return;
      const uris = photos.map(({ uri }) => uri);
      dispatch(uploadPhotos(getState().user.token, uris));
      if (!isWaitedFor && show(photos)) return;
      const held = getMyAnswer(getState(), question)?.photoURIs ?? [];
      dispatch(putPhotos(question, [...held, ...uris], true));
    };
    const taken = take();
    const release = holdUnsavedWork(() => {
      isWaitedFor = true;
      return taken;
    }, question.activityId);
    await taken.finally(release);
  };

/** A homework takes photos until its end, an exam until it is handed in. */
const takesPhotos = (state: AppState, activityId: string) => {
  const activity = getMyActivity(state, activityId);
  if (!activity) return true;
  return isExam(activity) ? !hasBeenSubmitted(state, activity) : !isClosedBySchool(activity);
};

/** For photos that come when nobody puts them together any more: the answer takes them over. */
const putPhotos =
  (question: Question, picked: string[], wasFinal = false): Deferred =>
  (dispatch, getState) => {
    if (!takesPhotos(getState(), question.activityId)) return;
    const answer = getMyAnswer(getState(), question);
    // The student may have handed in without them meanwhile.
    if (answer?.isFinal && !wasFinal) return;
    const { photoURIs = [], choiceId = null, textAnswer = null, attachments = [] } = answer ?? {};
    const unsaved = difference(picked, photoURIs);
    if (unsaved.length === 0) return;
    dispatch(saveAnswer({ ...question, photoURIs: picked, choiceId, textAnswer, attachments }));
    dispatch(uploadPhotos(getState().user.token, unsaved));
  };

/** Puts the photos that were picked for an answer when the app ended into it. */
export const returnPhoto = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const remembered = await inTurn(() => readText(place));
  if (!remembered) return;
  await remove(place);
  const read = fields(JSON.parse(remembered));
  const question = {
    activityId: read('activityId', text),
    exerciseId: read('exerciseId', text),
    questionId: read('questionId', text),
  };
  const put = (picked: string[]) => {
    if (read('memberId', text) === getState().user.membershipId) {
      dispatch(putPhotos(question, picked, read('isFinal', flag)));
    }
  };
  const before = read('photoURIs', listOf(text)).map(toPresentFolder);
  // At once: the camera's photo may be too much for the device again.
  put(before);
  const { quality, maxSize, isForAnswer } = imagePickerSettingsForActivities;
  const returned = await takeReturned({ quality, maxWidth: maxSize, maxHeight: maxSize, isForAnswer });
  put([...before, ...returned.map(({ address }) => address)]);
};

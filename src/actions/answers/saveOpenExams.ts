import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { isExam } from '@/model/activities/kinds';
import { isWaiting } from '@/model/answers/givenAnswers';
import { getUnsubmittedPhotoURIs, replaceLocalImageURIs } from '@/model/answers/unsubmitted';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { submitHomeworkAnswers } from './answers';
import { uploadPhoto } from './photoUpload';

/** Sends the answers to exams that wait, not as final: the student may go on at another device. */
export const saveOpenExams = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  await Promise.all(getExamIds(getState()).map((id) => dispatch(saveExam(id))));
};

function getExamIds({ activityStatus, examSyncStatus, studentActivitiesResource }: AppState): string[] {
  const listed = Object.values(studentActivitiesResource).flatMap(({ data }) => data ?? []);
  const ids = new Set([...Object.keys(examSyncStatus), ...listed.filter(isExam).map(({ id }) => id)]);
  return [...ids].filter((id) => !activityStatus.includes(id));
}

const saveExam =
  (activityId: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const answers = getMyActivityAnswers(getState(), { activityId });
    if (!Object.values(answers).flat().some(isWaiting)) return;
    const getMissingPhotos = () => getUnsubmittedPhotoURIs(answers, getState().photoUploads);
    await Promise.all(getMissingPhotos().map((uri) => dispatch(uploadPhoto(getState().user.token, uri))));
    if (getMissingPhotos().length > 0) return;
    await dispatch(submitHomeworkAnswers(activityId, replaceLocalImageURIs(answers, getState().photoUploads)));
  };

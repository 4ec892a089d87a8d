import { uniqBy } from 'es-toolkit';
import { ask, tell } from '@/actions/ask';
import { continuingEducationCollectionId, platformUrl } from '@/common/constants';
import { path, query } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { answerAdapter } from '@/model/adapters/answerAdapter';
import { listOf } from '@/model/adapters/readers';
import { writeAttachments } from '@/model/adapters/writeAttachments';
import { getUnsubmittedPhotoURIs, getUploadedURIs } from '@/model/answers/unsubmitted';
import type { User } from '@/model/models/User';
import type { ChapterAnswer } from '@/model/records/answer';
import { isWaiting } from '@/store/answers/chapterAnswers';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { uploadPhoto } from './photoUpload';
import { isRecent, underWayMs, writeAnswers } from './writeAnswers';

/** In ms; well below the time for which a request counts as under way. */
const timeout = 30_000;

/** Brings the student's own answers to a chapter. */
export const loadChapterAnswers =
  (chapterId: string, collectionId?: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const { chapterAnswers: heldAtRequest, user } = getState();
    const filter = query({ filter_by_current_year: collectionId === continuingEducationCollectionId });
    const reply = await ask(user, platformUrl + path`/chapter-answers/${chapterId}/by-me` + filter, { timeout });
    const chapterAnswers = listOf(answerAdapter.fromRemote)(reply);
    dispatch({ type: 'CHAPTER_ANSWERS_LOADED', chapterId, chapterAnswers, heldAtRequest });
  };

/** Sends what waits: side by side for the exercises, one request at a time for each. */
export const syncChapterAnswers = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  const exercises = uniqBy(getState().chapterAnswers.filter(isWaiting), getPlace);
  await Promise.all(exercises.map((answer) => dispatch(syncExercise(getPlace(answer)))));
};

const getPlace = ({ activityId, exerciseId }: ChapterAnswer) => `${activityId}/${exerciseId}`;

const syncExercise =
  (place: string): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    const prepared = new Set<ChapterAnswer>();
    const left = new Set<string | null>();
    for (;;) {
      // Read anew each time: the student goes on answering while a request runs.
      const answer = findNext(getState(), place, left);
      if (!answer) return;
      const isDone = await dispatch(prepared.has(answer) ? send(answer) : prepare(answer));
      prepared.add(answer);
      if (!isDone) left.add(answer.questionId);
    }
  };

function findNext({ answerWrites, chapterAnswers }: AppState, place: string, left: Set<string | null>) {
  // Whoever sent the request under way goes on with what waits.
  if (isRecent(answerWrites[place]?.startedAt)) return undefined;
  const ofExercise = chapterAnswers.filter((answer) => getPlace(answer) === place);
  const waiting = uniqBy(ofExercise, ({ questionId }) => questionId).filter(
    (answer) => isWaiting(answer) && !isRecent(answer.requestTime) && !left.has(answer.questionId),
  );
  // Deletions come first, since they take the exercise's other answers with them.
  return waiting.find(({ syncStatus }) => syncStatus.needsDelete) ?? waiting[0];
}

/** Does what must come before the request, and tells whether it may be sent. */
const prepare =
  (answer: ChapterAnswer): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { collections, user } = getState();
    const { activityId, syncStatus } = answer;
    if (syncStatus.needsDelete) {
      // The service deletes by exercise. What other devices answered there must be known, to be sent again.
      const isContinuingEducation = collections.objects[continuingEducationCollectionId]?.chapterDescriptions.some(
        ({ id }) => id === activityId,
      );
      const load = loadChapterAnswers(activityId, isContinuingEducation ? continuingEducationCollectionId : undefined);
      return dispatch(load).then(
        () => true,
        () => false,
      );
    }
    const getMissingPhotos = () => getUnsubmittedPhotoURIs({ answer: [answer] }, getState().photoUploads);
    // A failed upload tells the student so: there is no use in one without a line.
    if (getState().connectionStatus.isOnline) {
      await Promise.all(getMissingPhotos().map((uri) => dispatch(uploadPhoto(user.token, uri))));
    }
    return getMissingPhotos().length === 0;
  };

const send =
  (answer: ChapterAnswer): Deferred<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { photoUploads, user } = getState();
    const uploadedURIs = getUploadedURIs(photoUploads);
    const isDeletion = answer.syncStatus.needsDelete;
    const request = () => (isDeletion ? remove(answer, user) : create(answer, user, uploadedURIs));
    dispatch(markChapterAnswerRequestTimestamp(answer));
    try {
      const isForGood = await dispatch(writeAnswers(getPlace(answer), request));
      if (isForGood) {
        dispatch(
          isDeletion ? onChapterAnswerDeletedOnRemote(answer) : markChapterAnswerSavedOnRemote(answer, uploadedURIs),
        );
      } else {
        // It stays marked as under way, and so is repeated when that time is over.
        setTimeout(() => dispatch(syncChapterAnswers()), underWayMs);
      }
      return true;
    } catch (error) {
      dispatch(markChapterAnswerRequestFailed(answer, error));
      return false;
    }
  };

async function remove({ activityId, exerciseId }: ChapterAnswer, user: User) {
  const address = platformUrl + path`/chapter-answers/${activityId}/exercises/${exerciseId}`;
  try {
    await tell(user, address, { method: 'DELETE', timeout });
  } catch (error) {
    const isGone = readRefusal(error).status === 404;
    if (!isGone) throw error;
  }
}

function create(answer: ChapterAnswer, user: User, uploadedURIs: Record<string, string>) {
  const entry = {
    question_id: answer.questionId || null,
    choice_id: answer.choiceId || null,
    photo_uris: answer.photoURIs.map((uri) => uploadedURIs[uri] ?? uri),
    text_answer: answer.textAnswer || null,
    is_final: answer.isFinal ?? false,
    attachments: writeAttachments(answer.attachments),
  };
  const body = { answers: { [answer.exerciseId]: entry } };
  return tell(user, platformUrl + path`/chapter-answers/${answer.activityId}`, { method: 'POST', body, timeout });
}

export const markChapterAnswerRequestTimestamp = (answer: ChapterAnswer) =>
  ({ type: 'MARK_CHAPTER_ANSWER_REQUEST_TIMESTAMP', answer }) as const;

export const markChapterAnswerRequestFailed = (answer: ChapterAnswer, error: unknown) =>
  ({ type: 'MARK_CHAPTER_ANSWER_REQUEST_FAILED', answer, error }) as const;

export const markChapterAnswerSavedOnRemote = (answer: ChapterAnswer, uploadedURIs: Record<string, string> = {}) =>
  ({ type: 'MARK_CHAPTER_ANSWER_SAVED_ON_REMOTE', answer, uploadedURIs }) as const;

export const onChapterAnswerDeletedOnRemote = (answer: ChapterAnswer) =>
  ({ type: 'ON_CHAPTER_ANSWER_DELETED_ON_REMOTE', answer }) as const;

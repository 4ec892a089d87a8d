import { range } from 'es-toolkit';
import { createStore } from 'redux';
import { User } from '@/model/models/User';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { appReducer } from '@/store/appReducer';
import { createPersistence } from '@/store/persistence/createPersistence';
import { FileSystemBackend } from '@/store/persistence/FileSystemBackend';
import { saveNow } from '@/store/persistence/saveNow';
import * as files from '../../src/platform/files/files';

const comment = 'Muito bem explicado. Faltou dizer de onde vem a água que sobe. ';

/** The corrections of 300 activities by a class of 37, one for each student. */
const feedbacks = range(300 * 37).map(
  (place): ExerciseAnswerFeedback => ({
    homeworkId: `activity-${place % 300}`,
    studentId: `student-${Math.floor(place / 300)}`,
    teacherId: 'caio',
    exerciseId: 'exercise',
    questionId: 'a-b-c-d-0',
    comment,
    grade: '75%',
    published: true,
    createdAt: '2026-05-12T10:00:00Z',
    updatedAt: '2026-05-12T10:00:00Z',
    needsSync: false,
    isSyncing: false,
  }),
);

export const name = "what one typed comment writes in a year of a teacher's 11,100 corrections, beside all of them";

export async function run(): Promise<{ measured: number; beside: number; limit: number; unit: string }> {
  const initial = { ...appReducer(undefined, { type: 'PRIME_STATE' }), user: User.load({ membershipId: 'caio' }) };
  const { dispatch, getState, subscribe } = createStore(appReducer, initial);
  createPersistence(initial, async ({ valueToWrite }) => valueToWrite).watch({ getState, subscribe }, initial);
  let written = 0;
  const { setItem } = FileSystemBackend.prototype;
  FileSystemBackend.prototype.setItem = function write(key, text) {
    written += Buffer.byteLength(text) / 1000;
    return setItem.call(this, key, text);
  };
  dispatch({ type: 'FEEDBACK_FETCH_SUCCESS', feedbacks });
  await saveNow(dispatch as never, getState);

  written = 0;
  const [feedbackCore] = feedbacks;
  if (feedbackCore) {
    dispatch({ type: 'NEW_HOMEWORK_FEEDBACK', feedbackCore: { ...feedbackCore, comment: `${comment}E o gelo?` } });
  }
  await saveNow(dispatch as never, getState);
  await files.remove(files.folders.documents);
  const beside = Buffer.byteLength(JSON.stringify(getState().homeworkFeedbacks)) / 1000;
  return { measured: written, beside, limit: 0.5, unit: 'kB' };
}

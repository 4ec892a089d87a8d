import { createEmptyAnswers, saveAnswer, saveChapterAnswer, submitHomeworkAnswers } from '@/actions/answers/answers';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { uploadPhotos } from '@/actions/answers/photoUpload';
import { requireRecord } from '@/common/invariant';
import { activities } from '@/data/resources/configs/activities';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { userAdapter } from '@/model/adapters/userAdapter';
import { getAnswer } from '@/model/answers/getAnswer';
import { getUnsubmittedAnswers, getUnsubmittedPhotoURIs, replaceLocalImageURIs } from '@/model/answers/unsubmitted';
import type { AnswerFields } from '@/model/records/answer';
import type { Attachment } from '@/model/records/attachment';
import { addressOf, folders } from '@/platform/files/files';
import { fetchOf } from '@/store/fixtures';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { changeExamDevice } from '../exams';
import type { Line, openLine } from './openLine';
import { TestDevice } from './TestDevice';

export type Content = Pick<AnswerFields, 'photoURIs' | 'attachments'> & {
  choiceId: string | null;
  textAnswer: string | null;
};
const blank: Content = { choiceId: null, textAnswer: null, photoURIs: [], attachments: [] };
/** Whatever a save does not name is gone after it. */
export const answer = (content: Partial<Content>): Content => ({ ...blank, ...content });

export const photo = (name: string) => addressOf(`${folders.documents}/photos/${name}`);
export const driveFile = (fileId: string): Attachment => ({
  type: 'googleDriveFile',
  fileId,
  fileName: fileId,
  mimeType: 'text/plain',
});

export const questionIds = {
  one: ['a-b-c-d-1', 'a-b-c-d-2', 'a-b-c-d-3'],
  two: ['a-b-c-d-4', 'a-b-c-d-5'],
  three: ['a-b-c-d-6'],
};
const exercises = Object.entries(questionIds).map(([exerciseId, ids]) => ({
  exerciseId,
  allQuestionIds: ids,
  questions: ids.map((questionId) => ({ questionId })),
}));
export const questions = exercises.flatMap(({ exerciseId, allQuestionIds }) =>
  allQuestionIds.map((questionId) => ({ exerciseId, questionId })),
);
export type Question = (typeof questions)[number];
const questionAt = (index: number) => requireRecord(questions[index], 'There is no such question');
/** Both of one exercise. */
export const [firstQuestion, secondQuestion] = [questionAt(0), questionAt(1)];

const year = { startDate: new Date('2026-01-01'), endDate: new Date('2027-01-01') };
const syllabusInterval = { ...year, displayName: '2026', syllabusIds: [], calendarYear: 2026 };

type HeldAnswer = Omit<ReturnType<typeof openLine>['school']['state']['answers'][number], 'activity_id'>;

/** What a student answers in, used as the app's screens use it. */
export interface Notebook {
  id: string;
  open(device: TestDevice): Promise<unknown>;
  write(device: TestDevice, question: Question, content: Content): unknown;
  /** Sends what waits; does not wait for the outcome. */
  sync(device: TestDevice): unknown;
  /** Asks the school what it has. */
  refresh(device: TestDevice): Promise<unknown>;
  isWaiting(device: TestDevice): boolean;
  /** The school's answers. */
  getHeld(): HeldAnswer[];
}

export function createExam({ school, settle }: Line) {
  const id = 'exam';
  const getAnswers = ({ store }: TestDevice) =>
    getMyActivityAnswers(store.getState(), { activityId: id, hasActivityEnded: false });
  const hasUnsent = (device: TestDevice) =>
    getUnsubmittedAnswers({ exerciseIds: Object.keys(questionIds) }, getAnswers(device)).length > 0;

  const submit = async (device: TestDevice, options?: Parameters<typeof submitHomeworkAnswers>[2]) => {
    const { dispatch, getState } = device.store;
    const answers = getAnswers(device);
    const getMissingPhotos = () => getUnsubmittedPhotoURIs(answers, getState().photoUploads);
    dispatch(uploadPhotos(getState().user.token, getMissingPhotos()));
    await settle();
    if (getMissingPhotos().length > 0) return;
    await dispatch(submitHomeworkAnswers(id, replaceLocalImageURIs(answers, getState().photoUploads), options));
  };

  const notebook: Notebook = {
    id,
    async open(device) {
      await device.store.dispatch(changeExamDevice(id));
      const answers = getAnswers(device);
      const missing = questions.filter(({ exerciseId, questionId }) => !getAnswer(answers, exerciseId, questionId));
      const ids = missing.map(({ questionId }) => questionId);
      device.store.dispatch(createEmptyAnswers(id, exercises, ids));
    },
    write: ({ store }, question, content) => store.dispatch(saveAnswer({ activityId: id, ...question, ...content })),
    sync: (device) => hasUnsent(device) && submit(device),
    async refresh({ store }) {
      const { studentActivitiesResource, user } = store.getState();
      const { status } = studentActivitiesResource[syllabusInterval.displayName] ?? {};
      // Whoever asks again waits for the fetch under way.
      if (status === 'pending' || status === 'refreshing') return;
      const fetch = fetchOf('studentActivitiesResource', { syllabusInterval }, user);
      store.dispatch(fetch.request);
      const list = activities.studentActivitiesResource.getter(user, { syllabusInterval });
      await list.then(
        (data) => store.dispatch(fetch.success(data)),
        () => store.dispatch(fetch.error),
      );
    },
    isWaiting: (device) => hasUnsent(device) || isSending(device),
    getHeld: () => school.state.answers,
  };
  return { ...notebook, submit };
}

export function createChapter({ school }: Line): Notebook {
  const id = 'chapter';
  return {
    id,
    open: ({ store }) => store.dispatch(loadChapterAnswers(id)),
    write: ({ store }, question, content) =>
      store.dispatch(saveChapterAnswer({ activityId: id, ...question, ...content })),
    sync: ({ store }) => store.dispatch(syncChapterAnswers()),
    refresh: ({ store }) => store.dispatch(loadChapterAnswers(id)).catch(() => undefined),
    isWaiting: (device) =>
      isSending(device) ||
      device.store.getState().chapterAnswers.some(({ syncStatus }) => syncStatus.needsCreate || syncStatus.needsDelete),
    getHeld: () => school.state.chapterAnswers,
  };
}

const isSending = ({ store }: TestDevice) =>
  Object.values(store.getState().answerWrites).some(({ startedAt }) => startedAt !== undefined);

/** A student with two devices, and one activity with nothing answered yet. */
export async function openDevices({ school }: Line, type = 'exam') {
  const { state } = school;
  const exam = {
    ...state.activities[0],
    id: 'exam',
    type,
    exercise_ids: Object.keys(questionIds),
    start_date: '2026-05-01T07:00:00',
    end_date: '2036-05-01T07:00:00',
  };
  Object.assign(state, { answers: [], chapterAnswers: [], deliveries: [], files: {}, activities: [exam] });
  const { user } = userAdapter.userTagsAndTagKindsFromRemote((await school.as('lia')).token);
  await setStoredUserTagsAndTagKinds(user, [], []);
  return [await TestDevice.open(user), await TestDevice.open(user)] as const;
}

/** Syncs until nothing waits any more. */
export async function sendAll(line: Line, notebook: Notebook, device: TestDevice) {
  notebook.sync(device);
  await line.settle();
  for (let round = 0; round < 9 && notebook.isWaiting(device); round += 1) {
    await line.wait(125_000);
    notebook.sync(device);
    await line.settle();
  }
}

/** What an answer holds, as one text: "Sim", "a.jpg + b.jpg", or "" for a blank. */
const join = (...parts: (string | null | undefined | false)[]) => parts.filter(Boolean).join(' + ');

export const tell = ({ choiceId, textAnswer, photoURIs, attachments }: Content, isFinal = false) =>
  join(choiceId, textAnswer, ...photoURIs.map(nameOf), ...attachments.map(readFileId), isFinal && 'final');

/** The same of the school's answer to a question. */
export function tellHeld({ school }: Line, notebook: Notebook, { exerciseId, questionId }: Question) {
  const held = notebook.getHeld().find((one) => one.exercise_id === exerciseId && one.question_id === questionId);
  if (!held) return '';
  const photos = held.photo_uris.map((uri) => {
    const file = school.state.files[nameOf(uri)];
    return file ? Buffer.from(file.data, 'base64').toString() : uri;
  });
  return join(
    held.choice_id,
    held.text_answer,
    ...photos,
    ...held.attachments.map(readFileId),
    held.is_final && 'final',
  );
}

const nameOf = (address: string) => address.slice(address.lastIndexOf('/') + 1);
const readFileId = (attachment: object) =>
  String(Reflect.get(attachment, 'fileId') ?? Reflect.get(attachment, 'file_id'));

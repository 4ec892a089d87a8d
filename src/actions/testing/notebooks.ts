import { loadActivityAnswers } from '@/actions/answers/activityAnswersLoad';
import { createEmptyAnswers, saveAnswer, saveChapterAnswer, submitHomeworkAnswers } from '@/actions/answers/answers';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { uploadPhotos } from '@/actions/answers/photoUpload';
import { createHighlight, syncChapterHighlights, updateHighlight } from '@/actions/highlights';
import { requireRecord } from '@/common/invariant';
import { activities } from '@/data/resources/configs/activities';
import { reading } from '@/data/resources/configs/reading';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { userAdapter } from '@/model/adapters/userAdapter';
import { getAnswer } from '@/model/answers/getAnswer';
import { getUnsubmittedAnswers, getUnsubmittedPhotoURIs, replaceLocalImageURIs } from '@/model/answers/unsubmitted';
import type { AnswerFields } from '@/model/records/answer';
import type { Attachment } from '@/model/records/attachment';
import type { Trace } from '@/model/writes/trace';
import { addressOf, folders } from '@/platform/files/files';
import { isWaiting } from '@/store/answers/chapterAnswers';
import { fetchOf } from '@/store/fixtures';
import { isUnsent } from '@/store/highlights/highlightSlices';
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
export const syllabusInterval = { ...year, displayName: '2026', syllabusIds: [], calendarYear: 2026 };

type HeldAnswer = Omit<ReturnType<typeof openLine>['school']['state']['answers'][number], 'activity_id'>;

/** What a student answers in, used as the app's screens use it. */
export interface Notebook {
  id: string;
  name: string;
  open(device: TestDevice): Promise<unknown>;
  write(device: TestDevice, question: Question, content: Content): unknown;
  /** Sends what waits; does not wait for the outcome. */
  sync(device: TestDevice): unknown;
  /** Asks the school what it has. */
  refresh(device: TestDevice): Promise<unknown>;
  isWaiting(device: TestDevice): boolean;
  /** The school has had all, though older requests may yet arrive. */
  isAccepted(device: TestDevice): boolean;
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

  /** Opening makes a blank for each question without an answer. */
  const fill = (device: TestDevice) => {
    const answers = getAnswers(device);
    const missing = questions.filter(({ exerciseId, questionId }) => !getAnswer(answers, exerciseId, questionId));
    const ids = missing.map(({ questionId }) => questionId);
    device.store.dispatch(createEmptyAnswers(id, exercises, ids));
  };

  const notebook: Notebook = {
    id,
    name: 'exam',
    async open(device) {
      await device.store.dispatch(changeExamDevice(id));
      fill(device);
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
    isAccepted: (device) =>
      !isSending(device) &&
      getUnsubmittedAnswers({ exerciseIds: Object.keys(questionIds) }, getAnswers(device)).every(isAccepted),
    getHeld: () => school.state.answers,
  };
  /** A homework is sent by its hand-in alone. */
  const asHomework: Notebook = {
    ...notebook,
    name: 'homework',
    async open(device) {
      await device.store.dispatch(loadActivityAnswers([id]));
      fill(device);
    },
    sync: (device) => hasUnsent(device) && submit(device, { forceIsFinal: true }),
  };
  return { ...notebook, submit, asHomework };
}

const isAccepted = ({ trace }: { trace?: Trace }) => trace?.sent === 'accepted';

export function createChapter({ school }: Line): Notebook {
  const id = 'chapter';
  const getWaiting = ({ store }: TestDevice) => store.getState().chapterAnswers.filter(isWaiting);
  return {
    id,
    name: id,
    open: ({ store }) => store.dispatch(loadChapterAnswers(id)),
    write: ({ store }, question, content) =>
      store.dispatch(saveChapterAnswer({ activityId: id, ...question, ...content })),
    sync: ({ store }) => store.dispatch(syncChapterAnswers()),
    refresh: ({ store }) => store.dispatch(loadChapterAnswers(id)).catch(() => undefined),
    isWaiting: (device) => isSending(device) || getWaiting(device).length > 0,
    isAccepted: (device) => !isSending(device) && getWaiting(device).every(isAccepted),
    getHeld: () => school.state.chapterAnswers,
  };
}

/** The comment of a highlight stands for the answer. */
export function createHighlights({ school }: Line): Notebook {
  const getAll = ({ store }: TestDevice) => {
    const intervals = Object.values(store.getState().chapterHighlightsResourceBySyllabusInterval);
    return intervals.flatMap(({ data }) => Object.values(data ?? {}));
  };
  const open = async ({ store }: TestDevice) => {
    const { user } = store.getState();
    store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
    const fetch = fetchOf('chapterHighlightsResource', { syllabusInterval }, user);
    store.dispatch(fetch.request);
    const list = reading.chapterHighlightsResource.getter(user, { syllabusInterval });
    store.dispatch(fetch.success(await list));
  };
  return {
    id: 'highlights',
    name: 'highlights',
    open,
    write(device, { questionId }, { textAnswer }) {
      const find = () => getAll(device).find(({ highlightedPart }) => highlightedPart === questionId);
      const { dispatch } = device.store;
      if (!find()) dispatch(createHighlight('s', 'c', '<p>', questionId, 0, 1, false, null, 'yellow'));
      dispatch(updateHighlight(find()?.id ?? '', textAnswer, [], false, 'yellow'));
    },
    sync: ({ store }) => store.dispatch(syncChapterHighlights()),
    refresh: (device) => open(device).catch(() => undefined),
    isWaiting: (device) => isSending(device) || getAll(device).some(isUnsent),
    isAccepted: (device) => !isSending(device) && getAll(device).filter(isUnsent).every(isAccepted),
    getHeld: () =>
      school.state.highlights.map(({ highlighted_part, comment, membership_id }) => ({
        ...{ exercise_id: '', question_id: highlighted_part, member_id: membership_id, text_answer: comment },
        ...{ choice_id: null, photo_uris: [], attachments: [], is_final: false, recorded_at: '' },
      })),
  };
}

const isSending = ({ store }: TestDevice) =>
  Object.values(store.getState().writes).some(({ underWay }) => underWay !== undefined);

/** Two students of one class, who share two devices, and one activity with nothing answered yet. */
export async function openDevices({ school }: Line, type = 'exam') {
  const { state } = school;
  const students = await Promise.all(['lia', getClassmate(school)].map((username) => school.as(username)));
  const exam = {
    ...state.activities[0],
    id: 'exam',
    type,
    exercise_ids: Object.keys(questionIds),
    assigned_students: students.map(({ id }) => id),
    start_date: '2026-05-01T07:00:00',
    end_date: '2036-05-01T07:00:00',
  };
  const empty = { answers: [], chapterAnswers: [], highlights: [], deliveries: [], files: {} };
  Object.assign(state, { ...empty, activities: [exam] });
  const [lia, classmate] = students.map(({ token }) => userAdapter.userTagsAndTagKindsFromRemote(token).user);
  if (!lia || !classmate) throw new Error('There are no students');
  await setStoredUserTagsAndTagKinds(lia, [], []);
  return [await TestDevice.open(lia), await TestDevice.open(lia), classmate] as const;
}

function getClassmate({ state }: Line['school']): string {
  const others = state.memberships.filter(({ roles }) => roles.includes('student'));
  const names = others.map(({ user_id }) => state.users.find(({ id }) => id === user_id)?.username);
  return requireRecord(
    names.find((name) => name && name !== 'lia'),
    'lia has no classmate',
  );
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
export function tellHeld({ school }: Line, notebook: Notebook, { questionId }: Question, memberId?: string) {
  const isAsked = (one: HeldAnswer) => one.question_id === questionId && one.member_id === (memberId ?? one.member_id);
  const held = notebook.getHeld().find(isAsked);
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

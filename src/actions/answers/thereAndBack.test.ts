/*
 * Checks that an edit which is taken back leaves no trace: the record equals what stood there
 * before, it counts as unsent only if it did earlier, and nothing but GET requests goes out. Each
 * place to write is wrapped in one common shape, so a single test body can drive chapters,
 * homework, highlights and a teacher's feedback. The cases are multiplied by what stood there
 * first and by whether the app is killed between the edit and its undoing. All rows share one line
 * and one school, so each test resets what it relies on before it opens a device.
 */
import '@/actions/testing/pretendAll';
import { omit } from 'es-toolkit';
import { saveHomeworkFeedback, submitHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { draftHighlight, updateHighlight } from '@/actions/highlights';
import { createChapter } from '@/actions/testing/notebooks/chapter';
import { answer, type Content } from '@/actions/testing/notebooks/content';
import { createExam } from '@/actions/testing/notebooks/exam';
import { createHighlights } from '@/actions/testing/notebooks/highlights';
import type { Notebook } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { firstQuestion } from '@/actions/testing/notebooks/questions';
import { openLine } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { repeatUnsent } from '@/actions/writes/repeatUnsent';
import { getMyActivityAnswers, hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { getAnswer } from '@/model/answers/getAnswer';
import type { Trace } from '@/model/writes/trace';
import { isWaiting } from '@/store/answers/chapterAnswers';
import { isUnsent } from '@/store/highlights/highlightSlices';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));

const line = openLine();
const exam = createExam(line);

/** A place where people write. The tests use it as the app's screens do. */
interface Place<Value> {
  /**
   * Goes to `openDevices` as its second argument; a place without it is opened as 'homework'.
   */
  type?: string;
  open(device: TestDevice): Promise<unknown>;
  /**
   * `isGoingOn` means that the person is still in the middle of the change. Only `onHighlight`
   * heeds it.
   */
  write(device: TestDevice, value: Value, isGoingOn?: boolean): unknown;
  /** What stands there, as the store keeps it. */
  read(device: TestDevice): object | null | undefined;
  isUnsent(device: TestDevice): boolean;
  /** The ways to bring a value to the school. Each key names its tests: "saved" gives "over something saved". */
  send: Record<string, (device: TestDevice) => unknown>;
}

/**
 * Takes `open` and `write` from the notebook, always for `firstQuestion`, so a place only has to
 * say how to read its record, tell whether it is unsent, and send it.
 */
const inNotebook = (
  notebook: Notebook,
  place: Omit<Place<Partial<Content>>, 'open' | 'write'>,
): Place<Partial<Content>> => ({
  open: notebook.open,
  write: (device, content) => notebook.write(device, firstQuestion, answer(content)),
  ...place,
});

const chapter = createChapter(line);
const inChapter = inNotebook(chapter, {
  read: ({ store }) => store.getState().chapterAnswers[0],
  isUnsent: ({ store }) => store.getState().chapterAnswers.some(isWaiting),
  send: { saved: chapter.sync },
});
const inHomework = inNotebook(exam.asHomework, {
  read: ({ store }) => {
    const given = getMyActivityAnswers(store.getState(), { activityId: 'exam' });
    return getAnswer(given, firstQuestion.exerciseId, firstQuestion.questionId);
  },
  isUnsent: ({ store }) => hasUnsentAnswers(store.getState(), 'exam'),
  send: { saved: exam.submit, 'handed in': (device) => exam.submit(device, { isFinal: true }) },
});

const highlights = createHighlights(line);
const readHighlight = ({ store }: TestDevice) =>
  Object.values(store.getState().chapterHighlightsResourceBySyllabusInterval)
    .flatMap(({ data }) => Object.values(data ?? {}))
    .at(0);
const onHighlight: Place<{ hashtags?: string[]; color?: string; comment?: string }> = {
  open: highlights.open,
  // Fields left out fall back to defaults, so a case names only what it changes: `{ color: 'green'
  // }` also writes no hashtags and an empty comment.
  write(device, { hashtags = [], color = 'yellow', comment = '' }, isGoingOn) {
    const { dispatch } = device.store;
    // Only an existing mark can be changed, so the first write makes one.
    if (!readHighlight(device)) highlights.write(device, firstQuestion, answer({}));
    const held = readHighlight(device);
    if (!held) throw new Error('There is no mark');
    dispatch(draftHighlight(held, { comment, hashtags, color }));
    // While the person goes on, the change stays a draft; the update follows only with the last
    // write.
    if (!isGoingOn) dispatch(updateHighlight(held.id, comment, hashtags, false, color));
  },
  read: readHighlight,
  // The one-item array makes the result a real boolean even without a mark, as `toBe` compares
  // strictly.
  isUnsent: (device) => [readHighlight(device)].some((held) => held && isUnsent(held)),
  send: { saved: highlights.sync },
};

const studentId = 'lia';
const submitFeedback =
  (publish: boolean) =>
  ({ store }: TestDevice) =>
    store.dispatch(submitHomeworkFeedback({ homeworkId: 'exam', publish, fetchHomeworkReportOnSuccess: false }));
const inCorrection: Place<{ comment?: string; grade?: string }> = {
  type: 'drafts',
  // Makes the device's user the author of the activity and assigns the student, so this place is
  // seen from the teacher's side.
  async open({ user }) {
    const [activity] = line.school.state.activities;
    if (activity) Object.assign(activity, { author_id: user.membershipId, assigned_students: [studentId] });
  },
  // A field left out is written as null, so `{ grade: '50%' }` also sets the comment to null.
  write: ({ store }, { comment = null, grade = null }) =>
    store.dispatch(saveHomeworkFeedback({ homeworkId: 'exam', ...firstQuestion, studentId, comment, grade })),
  read: ({ store }) => store.getState().homeworkFeedbacks.exam?.[0],
  isUnsent: ({ store }) => (store.getState().homeworkFeedbacks.exam ?? []).some(({ needsSync }) => needsSync),
  send: { saved: submitFeedback(false), returned: submitFeedback(true) },
};

type Case = [what: string, place: Place<object>, from: object, to: object];
const cases: Case[] = [
  ['a letter in a chapter', inChapter, { textAnswer: 'Sim' }, { textAnswer: 'Sim,' }],
  ['a letter in a homework', inHomework, { textAnswer: 'Sim' }, { textAnswer: 'Sim,' }],
  ['a choice', inHomework, { choiceId: 'A' }, { choiceId: 'B' }],
  ['a hashtag', onHighlight, { hashtags: ['prova'] }, { hashtags: ['prova', 'difícil'] }],
  ['a colour', onHighlight, { color: 'green' }, { color: 'yellow' }],
  ['a letter in a note', onHighlight, { comment: 'ver' }, { comment: 'vera' }],
  ['a letter in a comment', inCorrection, { comment: 'Bom' }, { comment: 'Bom ' + 't' }],
  ['a grade', inCorrection, { grade: '50%' }, { grade: '100%' }],
];
/**
 * A homework case gives four rows: over nothing, something unsent, something saved and something
 * handed in. Highlights have no "nothing" row, because writing there always leaves a mark, so an
 * empty start could not come back.
 */
const rows = cases.flatMap(([what, place, from, to]) => [
  ...(place === onHighlight ? [] : [[what, 'nothing', place, {}, to, undefined] as const]),
  [what, 'something unsent', place, from, to, undefined] as const,
  ...Object.entries(place.send).map(([name, send]) => [what, `something ${name}`, place, from, to, send] as const),
]);

/** The record without the time of its last change, which doesn't matter here. */
const withoutTime = (record: (object & { trace?: Trace; changedAt?: string }) | null | undefined) =>
  record && { ...record, changedAt: undefined, trace: record.trace && omit(record.trace, ['at']) };

describe.each([
  ['at once', false],
  ['after the app was killed', true],
])('changed and changed back %s', (_, isKilled) => {
  it.each(rows)('%s over %s changes nothing and sends nothing', async (_what, _over, place, from, to, send) => {
    line.repair();
    line.setOnline(true);
    line.school.state.feedbacks = [];
    const [device] = await openDevices(line, place.type ?? 'homework');
    await line.waitFor(place.open(device));
    if (Object.keys(from).length > 0) {
      // Without a `send` the first value is written offline, so that it stays unsent.
      if (!send) line.setOnline(false);
      place.write(device, from);
      await send?.(device);
      await line.wait(1000);
    }
    const before = place.read(device);
    const wasUnsent = place.isUnsent(device);
    // Makes sure the row starts as its name says: only "something unsent" may have anything
    // waiting.
    expect(wasUnsent).toBe(!send && Object.keys(from).length > 0);

    line.setOnline(false);
    place.write(device, to, true);
    // If the edit did not show in the store, undoing it would prove nothing.
    expect(place.read(device)).not.toEqual(before);
    if (isKilled) {
      // Gives the device time to save the edit before it is killed.
      await line.wait(1000);
      line.kill();
      await device.restart();
    }
    place.write(device, from);
    expect(withoutTime(place.read(device))).toEqual(withoutTime(before));
    expect(place.isUnsent(device)).toBe(wasUnsent);

    line.setOnline(true);
    // Drops the requests received so far, so that the last check sees only what follows the
    // undoing.
    line.takeReceived();
    // Here the first value itself has still to be sent, so a request would be right.
    if (wasUnsent) return;
    await line.waitFor(device.store.dispatch(repeatUnsent()));
    expect(line.takeReceived().filter(({ method }) => method !== 'GET')).toEqual([]);
  });
});

import { makeActivity, makeDeliveryStatus } from '@/model/activities/fixtures';
import { readStudentWork } from '@/model/adapters/studentWorkAdapter';
import type { Activity, ExamSyncData, KeptActivity } from '@/model/records/activity';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

let mockTick: number | null = 5000;
jest.mock('@/common/getTick', () => ({ getTick: () => mockTick, getRunTime: () => mockTick }));
beforeEach(() => {
  mockTick = 5000;
});

const syllabusInterval = makeInterval();
const params = { syllabusInterval };
const other = makeInterval({ displayName: '2023' });
const keep = (status: KeptActivity['status'], fields: Partial<Activity> = {}) => ({ ...makeActivity(fields), status });

describe("the student's activities", () => {
  const list = (activities: Activity[], embedded: object = {}) =>
    Object.assign(activities, { embedded: readStudentWork(embedded) });
  const fetched = fetchOf('studentActivitiesResource', params);

  const answer = (is_final: boolean) => ({ exercise_id: 'one', member_id: 'ana', is_final });
  const status = (id: string, finished_at: string | null) => ({ [id]: { activity_id: id, finished_at } });
  test.each([
    [
      'a delivery status decides over final answers',
      { activity_status: status('a', null), answers: { a: [answer(true)] } },
      [],
    ],
    ['final answers decide without one', { answers: { a: [answer(false), answer(true)], b: [answer(false)] } }, ['a']],
    ['a finished delivery', { activity_status: status('a', '2024-03-04T10:00:00') }, ['a']],
    ['nothing came along', {}, []],
  ])('are handed in: %s', (_, embedded, handedIn) => {
    const state = play([
      { type: 'ANSWERS_SUBMIT_SUCCESS', ...submission('of other days') },
      { type: 'ANSWERS_SUBMIT_SUCCESS', ...submission('reopened') },
      ...fetched.done(list([makeActivity({ id: 'reopened' })], embedded)),
    ]);
    expect(state.activityStatus).toEqual(['of other days', ...handedIn]);
    expect(state.studentActivitiesResource['2024']?.data).not.toHaveProperty('embedded');
  });

  const submission = (activityId: string, isFinalSubmission = true) => ({
    activityId,
    memberId: 'ana',
    isFinalSubmission,
    submittedAnswersByExerciseId: {},
    uploadedURIs: {},
    isForGood: true,
  });
  test('a final submission is listed once, a save on the way not at all', () => {
    const sent = ['a', 'a', 'b'].map((id) => ({
      type: 'ANSWERS_SUBMIT_SUCCESS' as const,
      ...submission(id, id !== 'b'),
    }));
    expect(play(sent).activityStatus).toEqual(['a']);
  });

  const syncData: ExamSyncData = {
    activityStatus: makeDeliveryStatus({ activityId: 'exam', activeSessionId: 'phone' }),
    startDate: new Date(2024, 2, 4, 8),
    endDate: new Date(2024, 2, 4, 10),
    secondsToStartDate: 0,
    secondsToEndDate: 600,
    secondsToSolutionsAvailable: null,
    showSolutionsAfter: null,
  };
  const exam = makeActivity({ id: 'exam', type: 'exam', title: 'Prova', gradedQuestionCount: 3 });
  const before = play([
    ...fetched.done(list([makeActivity(), exam])),
    ...fetchOf('studentActivitiesResource', { syllabusInterval: other }).done(list([exam])),
  ]);
  const error = new Error('refused');

  test.each<[string, AppAction, Partial<Activity>]>([
    [
      'a start brings the whole exam',
      {
        type: 'START_EXAM_SUCCESS',
        examId: 'exam',
        exam: makeActivity({ id: 'exam', title: 'Prova final', gradedQuestionCount: undefined }),
        answers: [],
        syncData,
      },
      { title: 'Prova final', gradedQuestionCount: undefined, secondsToEndDate: 600 },
    ],
    [
      'a refusal tells who holds the exam',
      { type: 'START_EXAM_FORBIDDEN_DUE_TO_DEVICE_CONFLICT', examId: 'exam', syncData, error },
      { title: 'Prova', gradedQuestionCount: 3, deliveryStatus: syncData.activityStatus },
    ],
    [
      'an exam that was not started has an empty status',
      { type: 'EXAM_SYNC_DATA_UPDATED', examId: 'exam', syncData: { ...syncData, activityStatus: null } },
      { deliveryStatus: {} },
    ],
    [
      'a finish brings the delivery',
      { type: 'FINISH_ACTIVITY_SUCCESS', activityId: 'exam', forcedDelivery: false, deliveryStatus: null },
      { deliveryStatus: null, gradedQuestionCount: 3 },
    ],
  ])('%s, in every interval that lists it', (_, action, fields) => {
    const { studentActivitiesResource: lists } = play([action], before);
    expect(lists['2024']?.data?.[1]).toMatchObject(fields);
    expect(lists['2023']?.data?.[0]).toEqual(lists['2024']?.data?.[1]);
    expect(lists['2024']?.data?.[0]).toBe(before.studentActivitiesResource['2024']?.data?.[0]);
  });

  test('go on counting down when something is handed in before a refresh ends: its list counts no more', () => {
    const finish = { activityId: 'exam', forcedDelivery: false, deliveryStatus: syncData.activityStatus };
    const handedIn = play([fetched.request, { type: 'FINISH_ACTIVITY_SUCCESS', ...finish }], before);
    mockTick = 9000;
    const older = list([makeActivity(), exam], { answers: { exam: [answer(false)] } });
    const later = play([fetched.success(older)], handedIn);
    expect(later.studentActivitiesResource).toBe(handedIn.studentActivitiesResource);
    expect(later.answers).toBe(handedIn.answers);
    expect(later.activitiesFetchTimestampById).toEqual({ activity: 5000, exam: 5000 });
  });

  test('count down from the moment at which their seconds were told', () => {
    expect(before.activitiesFetchTimestampById).toEqual({ activity: 5000, exam: 5000 });
    mockTick = 9000;
    const refusal = { type: 'EXAM_IS_OPEN_ON_ANOTHER_DEVICE', examId: 'exam', error } as const;
    const told = play([{ ...refusal, syncData }], before);
    expect(told.activitiesFetchTimestampById).toEqual({ activity: 5000, exam: 9000 });
    // A refusal that does not say how the exam stands changes neither the exam nor its countdown.
    const untold = play([refusal], before);
    expect(untold.studentActivitiesResource).toBe(before.studentActivitiesResource);
    expect(untold.activitiesFetchTimestampById).toBe(before.activitiesFetchTimestampById);
    mockTick = null;
    expect(play([{ ...refusal, syncData }], before).activitiesFetchTimestampById).toBe(
      before.activitiesFetchTimestampById,
    );
  });
});

test('time ends what students do at home, and not their exams; a teacher sees the end of both', () => {
  const counted = { endDate: new Date(2030, 0), secondsToEndDate: 2, countedAt: new Date(5000) };
  const homework = makeActivity({ id: 'homework', ...counted });
  const exam = makeActivity({ id: 'exam', type: 'exam', ...counted });
  const lists = play([
    ...fetchOf('studentActivitiesResource', params).done([homework, exam] as never),
    ...fetchOf('activitiesResource', params).done({ homework, exam }),
  ]);
  const getEnded = (state: typeof lists) =>
    [state.studentActivitiesResource, state.activitiesResource].map((byInterval) =>
      Object.values(byInterval['2024']?.data ?? {}).flatMap((one) => (one.hasExceededDeadline ? one.id : [])),
    );
  expect(play([{ type: 'ACTIVITY_TIMES_CAME' }], lists)).toBe(lists);
  mockTick = 7000;
  expect(getEnded(play([{ type: 'ACTIVITY_TIMES_CAME' }], lists))).toEqual([['homework'], ['homework', 'exam']]);
});

describe("the teacher's lists", () => {
  const activity = makeActivity({ accessConfiguration: 'full_access', intendedSituation: 'home' });
  const lists = play([
    ...fetchOf('activitiesResource', params).done({ activity }),
    ...fetchOf('coordinatorActivitiesResource', { syllabusId: 'syllabus' }).done({ activity }),
  ]);
  const read = ({ activitiesResource, coordinatorActivitiesResource }: typeof lists) => ({
    interval: activitiesResource['2024'],
    syllabus: coordinatorActivitiesResource.syllabus,
  });

  test('take the new schedule; the one by syllabus keeps where the activity is meant to be done', () => {
    const reopened = makeActivity({ title: 'Outro', accessConfiguration: 'no_access', intendedSituation: 'classroom' });
    const { interval, syllabus } = read(play([{ type: 'REOPEN_EXAM_SUCCESS', activity: reopened }], lists));
    const kept = { title: 'Frações', accessConfiguration: 'no_access' };
    expect(interval?.data?.activity).toMatchObject({ ...kept, intendedSituation: 'classroom' });
    expect(syllabus?.data?.activity).toMatchObject({ ...kept, intendedSituation: 'home' });
  });

  test('a report without a breakdown leaves the known one', () => {
    const deliveries = { delivered: ['ana'], notDelivered: [] };
    const report = (assignedStudentsByDeliveryInfo: Partial<typeof deliveries>): AppAction => ({
      type: 'ACTIVITY_REPORT_FETCH_SUCCESS',
      activity,
      activityReport: {
        activityId: 'activity',
        participationStatusByMembershipId: {},
        statistics: {},
        students: [],
        assignedStudentsByDeliveryInfo,
      },
    });
    const { interval } = read(play([report(deliveries), report({})], lists));
    expect(interval?.data?.activity?.assignedStudentsByDeliveryInfo).toEqual(deliveries);
  });

  test('a new or changed activity shows at once in the lists in use, and its lists are fetched again', () => {
    const homework = keep('NEEDS_SYNC', { id: 'new' });
    const saved: AppAction = { type: 'ACTIVITY_SAVED', params, homework };
    expect(read(play([saved], lists)).interval?.data).toEqual({ activity, new: homework });
    expect(read(play([saved], lists)).syllabus?.data).toEqual({ activity, new: homework });

    const { request } = fetchOf('activitiesResource', params);
    expect(read(play([request, saved], lists)).interval?.data).toHaveProperty('new');
    const pending = play([request]);
    expect(play([saved], pending).activitiesResource).toBe(pending.activitiesResource);

    const upserted: AppAction = { type: 'ACTIVITIES_UPSERT_SUCCESS', params, homeworks: [homework], heldAtRequest: {} };
    for (const list of Object.values(read(play([upserted], lists)))) {
      expect(list).toEqual({ status: 'success', data: { activity, new: homework } });
    }
    const exported: AppAction = { type: 'ACTIVITY_EXPORT_SUCCESS', params, activities: [] };
    expect(play([exported], lists)).toBe(lists);
  });

  test('a refresh that left before a deletion does not bring the activity back', () => {
    const { request, success } = fetchOf('activitiesResource', params);
    const deleted: AppAction = { type: 'ACTIVITY_DELETED', params, homework: activity };
    const { interval } = read(play([request, deleted, success({ activity })], lists));
    expect(interval).toEqual({ status: 'success', data: {} });
  });
});

describe('a draft that only the device has', () => {
  const draft = keep('NEEDS_SYNC', { title: 'Rascunho' });
  const synced = keep('SYNCED', { title: 'Rascunho' });
  const edited = keep('NEEDS_SYNC', { title: 'Mais tarde' });
  type Held = Record<string, KeptActivity>;
  const steps: Record<string, (asked: Held) => AppAction> = {
    saved: () => ({ type: 'ACTIVITY_SAVED', params, homework: draft }),
    edited: () => ({ type: 'ACTIVITY_SAVED', params, homework: edited }),
    deleted: () => ({ type: 'ACTIVITY_DELETED', params, homework: draft }),
    accepted: (heldAtRequest) => ({
      type: 'ACTIVITIES_UPSERT_SUCCESS',
      params,
      homeworks: [synced],
      heldAtRequest,
    }),
    listed: (heldAtRequest) => ({ type: 'ACTIVITIES_FETCH_REMOTE_SUCCESS', homeworks: [synced], heldAtRequest }),
    missing: (heldAtRequest) => ({ type: 'ACTIVITIES_FETCH_REMOTE_SUCCESS', homeworks: [], heldAtRequest }),
  };

  /** In `story`, "asked" is the moment at which the next reply was asked for. */
  function run(story: string) {
    let state = play([]);
    let asked: Held = {};
    for (const name of story.split(' ')) {
      const step = steps[name];
      if (step) state = play([step(asked)], state);
      else asked = state.homeworks;
    }
    return state;
  }

  test.each<[string, string, KeptActivity | undefined]>([
    ['outlives a refused upsert and a good fetch', 'saved asked missing', draft],
    ['is not replaced by what the service had', 'saved asked listed', draft],
    ['gives way to the reply for it', 'saved asked accepted', synced],
    ['stays when it was changed while it was sent', 'saved asked edited accepted', edited],
    ['is gone once synced and no longer listed', 'saved asked accepted asked missing', undefined],
    ['is gone when deleted', 'saved deleted', undefined],
    ['stays gone when it was deleted while it was sent', 'saved asked deleted accepted', undefined],
    ['stays gone for an older list', 'saved asked accepted asked deleted listed', undefined],
    ['stays when an older list does not know it yet', 'asked accepted missing', synced],
  ])('%s', (_, story, expected) => {
    const held = run(story).homeworks.activity;
    if (expected) expect(held).toMatchObject(expected);
    else expect(held).toBeUndefined();
  });

  test('a fetch that brings nothing new keeps the object', () => {
    const before = run('asked listed');
    const again = steps.listed?.(before.homeworks);
    expect(again && play([again], before)).toBe(before);
  });
});

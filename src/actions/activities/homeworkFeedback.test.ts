import { find, openAs } from '@/actions/testing/openAs';
import { findListedActivity } from '@/data/selectors/listedActivity';
import type { Activity } from '@/model/records/activity';
import { makeInterval } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';
import { fetchOf } from '@/store/fixtures';
import { editActivitySchedule, prematurelyEndActivity } from './activityChanges';
import { fetchActivityReport } from './activityReport';
import { sync } from './activitySync';
import { saveHomeworkFeedback, submitHomeworkFeedback } from './homeworkFeedback';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

describe('feedback', () => {
  async function openGrading() {
    const app = await openAs('caio');
    const activity = find(app.school.state.activities, { type: 'homework', author_id: app.user.membershipId });
    const [exerciseId = ''] = activity.exercise_ids;
    const place = { homeworkId: activity.id, exerciseId, questionId: 'q' };
    const grade = (studentId = '', grade: string) =>
      app.dispatch(saveHomeworkFeedback({ ...place, studentId, comment: null, grade }));
    const submit = async (publish: boolean, fetchHomeworkReportOnSuccess = false) => {
      const submission = { homeworkId: activity.id, publish, fetchHomeworkReportOnSuccess };
      app.dispatch(submitHomeworkFeedback(submission));
      app.dispatch(submitHomeworkFeedback(submission));
      await app.settle();
      return app.getState().notification?.message;
    };
    const held = () =>
      app.school.state.feedbacks
        .filter(({ question_id }) => question_id === 'q')
        .map(({ grade, published }) => [grade, published]);
    return { ...app, activity, grade, submit, held, students: activity.assigned_students };
  }

  test('is saved, then handed back, each in one request', async () => {
    const { activity, getState, grade, held, school, students, submit } = await openGrading();
    grade(students[0], '50%');
    expect(await submit(false, true)).toBe('Salvo com sucesso');
    expect(held()).toEqual([['50%', false]]);
    expect(getState().activityReports).toHaveProperty(activity.id);
    grade(students[1], '75%');
    expect(await submit(true)).toBe('Devolvido com sucesso');
    expect(held()).toEqual([
      ['50%', true],
      ['75%', true],
    ]);
    expect(school.control.received('/feedback')).toHaveLength(2);
  });

  test('that did not arrive is told and goes with the next attempt', async () => {
    const { grade, held, school, students, submit } = await openGrading();
    grade(students[0], '50%');
    school.control.fault({ kind: 'refuse connection', path: '/feedback', times: 1 });
    expect(await submit(true)).toBe('Não foi possível devolver. Verifique conexão');
    expect(held()).toEqual([]);
    await submit(true);
    expect(held()).toEqual([['50%', true]]);
  });

  test.each([
    ['saved', 'an end', false, prematurelyEndActivity],
    ['returned', 'new dates', true, ({ id }: Activity) => editActivitySchedule(id, null, new Date(Date.now() + 1e9))],
  ] as const)(
    'that was %s, and %s of its activity, stay when an older report comes',
    async (_, _what, publish, change) => {
      const { activity, dispatch, getState, grade, held, school, settle, students, submit } = await openGrading();
      await dispatch(sync());
      const interval = { syllabusInterval: makeInterval() };
      const [listed] = Object.values(getState().homeworks).filter(({ id }) => id === activity.id);
      if (!listed) throw new Error('It is not listed');
      for (const action of fetchOf('activitiesResource', interval).done({ [activity.id]: listed })) dispatch(action);
      grade(students[0], '25%');
      await submit(false);

      let release = () => {};
      const isHeld = new Promise<void>((hold) => {
        device.school(async (request) => {
          const reply = await school.fetch(request);
          if (request.url.includes('/report')) {
            await new Promise<void>((resolve) => {
              release = resolve;
              hold();
            });
          }
          return reply;
        });
      });
      const report = dispatch(fetchActivityReport(activity.id));
      await isHeld;
      device.school(school.fetch);
      grade(students[0], '100%');
      await submit(publish);
      await dispatch(change(listed));
      const changed = findListedActivity(getState(), activity.id);
      expect(changed?.endDate).not.toEqual(listed.endDate);
      release();
      await report;
      expect(findListedActivity(getState(), activity.id)).toMatchObject({ endDate: changed?.endDate });
      expect(held()).toEqual([['100%', publish]]);
      await submit(true);
      await settle();
      expect(held()).toEqual([['100%', true]]);
    },
  );

  test('of a student who has left is no colleague’s change', async () => {
    const { grade, held, school, students, submit } = await openGrading();
    grade(students[0], '25%');
    await submit(false);
    students.shift();
    grade(students[0], '50%');
    school.control.fault({ kind: 'fail', status: 404, path: '/feedback', times: 1 });
    expect(await submit(true)).toBe('Quem não tem mais esta atividade ficou sem correção');
    expect(held()).toEqual([
      ['25%', false],
      ['50%', true],
    ]);
  });

  test('that the students have is not sent again', async () => {
    const { grade, school, students, submit } = await openGrading();
    grade(students[0], '50%');
    await submit(true);
    school.control.clear();
    for (const publish of [false, true]) await submit(publish);
    expect(school.control.received()).toEqual([]);
  });
});

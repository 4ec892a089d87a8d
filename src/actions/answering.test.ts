import { saveAnswer, saveChapterAnswer, submitHomeworkAnswers } from './answers';
import { loadChapterAnswers, syncChapterAnswers } from './chapterAnswersSync';
import { changeExamDevice, finishActivity, startExam, syncExam } from './exams';
import { type App, openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const blank = { questionId: 'a-b-c-d-1', choiceId: null, photoURIs: [], textAnswer: null, attachments: [] };
const sent = ({ school }: App) => school.control.received().map(({ address }) => address);

test('typing sends nothing and touches no other answer', async () => {
  const app = await openAs('lia');
  const { dispatch, getState, subscribe, user } = app;
  for (const exerciseId of ['1', '2']) dispatch(saveAnswer({ ...blank, activityId: 'a', exerciseId }));
  const before = getState().answers.a?.[user.membershipId]?.['2'];
  let actions = 0;
  subscribe(() => {
    actions += 1;
  });
  for (let length = 1; length <= 100; length += 1) {
    dispatch(saveAnswer({ ...blank, activityId: 'a', exerciseId: '1', textAnswer: 'x'.repeat(length) }));
  }
  await app.settle();
  expect([actions, sent(app)]).toEqual([100, []]);
  expect(getState().answers.a?.[user.membershipId]?.['2']).toBe(before);

  const settled = getState();
  await dispatch(syncChapterAnswers());
  expect(sent(app)).toEqual([]);
  expect(getState()).toBe(settled);
});

test('a chapter’s answers are asked for by year in continuing education alone', async () => {
  const app = await openAs('lia');
  await app.dispatch(loadChapterAnswers('c', 'k'));
  await app.dispatch(loadChapterAnswers('c', '5e504610f69a886e2de56240'));
  expect(sent(app).map((address) => address.split('?')[1])).toEqual([
    'filter_by_current_year=false',
    'filter_by_current_year=true',
  ]);
});

const writes: Record<string, (id: string, app: App) => unknown> = {
  submitHomeworkAnswers: (id, { dispatch }) => dispatch(submitHomeworkAnswers(id, {})),
  startExam: (id, { dispatch }) => dispatch(startExam(id)),
  syncExam: (id, { dispatch }) => dispatch(syncExam(id)),
  changeExamDevice: (id, { dispatch }) => dispatch(changeExamDevice(id)),
  finishActivity: (id, { dispatch }) => dispatch(finishActivity(id)),
  loadChapterAnswers: (id, { dispatch }) => dispatch(loadChapterAnswers(id)),
  syncChapterAnswers: (id, { dispatch }) => {
    dispatch(saveChapterAnswer({ ...blank, activityId: id, exerciseId: 'e' }));
    return dispatch(syncChapterAnswers());
  },
};

test.each(Object.entries(writes))('no id leads %s to another address', async (_, write) => {
  const app = await openAs('lia');
  const ask = async (id: string) => {
    app.school.control.clear();
    await Promise.allSettled([write(id, app)]);
    await app.settle();
    return sent(app);
  };
  const [plain = ''] = await ask('PLAIN');
  expect(plain).toContain('/PLAIN');
  for (const id of ['', '.', '..']) expect(await ask(id)).toEqual([]);
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect(await ask(id)).toEqual([plain.replace('PLAIN', encodeURIComponent(id))]);
  }
});

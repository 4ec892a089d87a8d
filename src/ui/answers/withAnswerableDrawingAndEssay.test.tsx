import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { openAs } from '@/actions/testing/openAs';
import { eventBus } from '@/common/eventBus';
import { makeActivity, makeExercise } from '@/model/activities/fixtures';
import { readStudentWork } from '@/model/adapters/studentWorkAdapter';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import { fetchOf } from '@/store/fixtures';
import { type AnswerableProps, type AnswerProps, withAnswerableDrawingAndEssay } from './withAnswerableDrawingAndEssay';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const exercise = makeExercise('one', 'Essay', 'Essay');
const inChapter = { exercise, questionId: 'one-1', chapterId: 'chapter', accessedFrom: 'Practice' };
const inActivity = { exercise, questionId: 'one-1', activityId: 'activity' };
const file = { type: 'googleDriveFile', fileId: 'f', fileName: 'Mapa', mimeType: 'image/png' } as const;

let given: Record<string, AnswerProps> = {};
let drawn: string[] = [];
const Field = withAnswerableDrawingAndEssay(function Field(props: AnswerProps & { name: string }) {
  given[props.name] = props;
  drawn.push(props.name);
  return null;
});

async function open(fields: Record<string, AnswerableProps>, member = 'lia') {
  const app = await openAs(member);
  const events: unknown[] = [];
  const stops = (['answer.exercise', 'answer.activityExercise'] as const).map((name) =>
    eventBus.subscribe(name, (event) => events.push([name, event])),
  );
  given = {};
  drawn = [];
  const view = render(
    <Provider store={app as never}>
      {Object.entries(fields).map(([name, props]) => (
        <Field key={name} name={name} {...props} />
      ))}
    </Provider>,
  );
  const sent = () => app.school.control.received().filter(({ method }) => method !== 'GET').length;
  const close = () => {
    view.unmount();
    for (const stop of stops) stop();
  };
  return { ...app, events, sent, close };
}

test('a text written in a chapter is kept letter by letter, and sent and told once', async () => {
  const app = await open({ field: inChapter });
  for (const text of ['A', 'A água', 'A água sobe']) act(() => given.field?.onAnswerTextChange(text));
  await act(app.settle);
  expect([given.field?.initialAnswerText, app.sent(), app.events]).toEqual(['A água sobe', 0, []]);

  act(() => given.field?.onAnswerTextChangeFinished('A água sobe'));
  await act(app.settle);
  const told = { exerciseId: 'one', questionId: 'one-1', accessedFrom: 'Practice', isCompound: true };
  const essay = { ...told, choiceId: null, textAnswer: 'A água sobe', answerKind: 'essay' };
  expect([app.sent(), app.events]).toEqual([1, [['answer.exercise', essay]]]);

  // The school has this text already: the answer stays as it is.
  const { chapterAnswers } = app.getState();
  act(() => given.field?.onAnswerTextChangeFinished('A água sobe'));
  await act(app.settle);
  expect([app.sent(), app.events.length]).toEqual([1, 2]);
  expect(app.getState().chapterAnswers).toBe(chapterAnswers);

  act(() => given.field?.onSaveDrawing('https://a.br/desenho.png'));
  expect(app.events[2]).toEqual(['answer.exercise', { ...told, textAnswer: null, answerKind: 'drawing' }]);
  expect([given.field?.drawingUri, given.field?.initialAnswerText]).toEqual(['https://a.br/desenho.png', null]);
  expect(() => given.field?.onAnswerAttachmentsChange([file])).toThrow('a activity id should be selected');
  app.close();
});

test('an answer to an activity stays on the device, in the form it was given', async () => {
  const app = await open({ field: { ...inActivity, answerKind: 'photo' } });
  const kinds = () => [given.field?.answerKind, given.field?.attachments, given.field?.initialAnswerText];
  expect(kinds()).toEqual(['photo', [], null]);
  act(() => given.field?.onAnswerAttachmentsChange([file]));
  expect(kinds()).toEqual(['google_drive_file', [file], null]);
  // Whoever only opened the field wrote nothing: the files stay.
  act(() => given.field?.onAnswerTextChangeFinished(null));
  expect(kinds()).toEqual(['google_drive_file', [file], null]);
  act(() => given.field?.onAnswerTextChange('Sobe'));
  // The second paragraph comes from another device, just as the writing ends.
  act(() => given.field?.onAnswerTextChange('Sobe\n\nDesce'));
  act(() => given.field?.onAnswerTextChangeFinished('Sobe'));
  expect(kinds()).toEqual(['text', [file], 'Sobe\n\nDesce']);
  await act(app.settle);
  const told = { exerciseId: 'one', questionId: 'one-1', choiceId: null, answerKind: 'essay' };
  expect([app.sent(), app.events]).toEqual([
    0,
    [null, 'Sobe'].map((textAnswer) => ['answer.activityExercise', { ...told, textAnswer }]),
  ]);
  app.close();
});

test('the activity says in which form it is answered, once its interval is known', async () => {
  const answerKindByExerciseId = { one: 'google_drive_file' } as const;
  const app = await open({
    own: inActivity,
    other: { ...inActivity, exercise: makeExercise('two', 'Essay'), questionId: 'two-1' },
  });
  const kinds = () => [given.own?.answerKind, given.other?.answerKind];
  expect(kinds()).toEqual(['text', 'text']);
  const syllabus = makeSyllabus({ periods: [{ chapterPlans: [{ chapterId: 'c1' }] }] });
  const fields = {
    syllabusId: 's1',
    startDate: new Date(2024, 2, 1),
    answerKind: 'photo',
    answerKindByExerciseId,
  } as const;
  const activities = Object.assign([makeActivity(fields)], { embedded: readStudentWork({}) });
  act(() => {
    const syllabi = fetchOf('syllabiResource', {}).done([syllabus]);
    const params = { syllabusInterval: makeInterval() };
    for (const action of [...syllabi, ...fetchOf('studentActivitiesResource', params).done(activities)]) {
      app.dispatch(action);
    }
  });
  expect(kinds()).toEqual(['google_drive_file', 'photo']);
  app.close();
});

test('a teacher who reads the same chapter has no answer', async () => {
  const app = await open({ field: { ...inChapter, answerKind: 'photo' } }, 'caio');
  act(() => given.field?.onAnswerTextChange('A água sobe'));
  expect([given.field?.answer, given.field?.answerKind]).toEqual([null, 'photo']);
  app.close();
});

test('a letter draws its own field alone', async () => {
  const names = Array.from({ length: 30 }, (_, index) => `q${index}`);
  const exercises = names.map((name) => makeExercise(name, 'Essay'));
  const fields = exercises.map((one) => [one.id, { ...inChapter, exercise: one, questionId: `${one.id}-1` }]);
  const app = await open(Object.fromEntries(fields));
  drawn = [];
  for (const text of ['A', 'A ág']) act(() => given.q7?.onAnswerTextChange(text));
  expect(drawn).toEqual(['q7', 'q7']);
  app.close();
});

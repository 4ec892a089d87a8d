import { fireEvent, render, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, createStore } from 'redux';
import { makeExercise } from '@/model/activities/fixtures';
import type { AnswerFields } from '@/model/records/answer';
import { appReducer } from '@/store/appReducer';
import { createDeferredActions } from '@/store/deferredActions';
import { makeUser } from '@/store/fixtures';
import { AnswerField } from './AnswerField';

const file = { type: 'googleDriveFile', fileId: 'f', fileName: 'Mapa', mimeType: 'image/png' } as const;
const student = makeUser();

function open(answer: Partial<AnswerFields> = {}) {
  const before = { ...appReducer(undefined, { type: 'PRIME_STATE' }), user: student };
  const store = createStore(appReducer, before, applyMiddleware(createDeferredActions()));
  const place = { exerciseId: 'q0', questionId: 'q0-1', memberId: 'ana' };
  const known = { ...place, choiceId: null, photoURIs: [], attachments: [], textAnswer: null, ...answer };
  if (answer.activityId === 'chapter') {
    store.dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...known, activityId: 'chapter' } });
  } else if (answer.activityId) {
    store.dispatch({
      type: 'NEW_ANSWER_FOR_ACTIVITY',
      answer: { ...known, activityId: answer.activityId },
      isCleared: false,
    });
  }
  return store;
}

const inActivity = { activityId: 'activity' };
const inChapter = { chapterId: 'chapter' };
const photos = { photoURIs: ['/one.jpg', 'https://a.br/two.jpg'] };
const onPhotoPress = () => undefined;

/** How a question is answered, and what its field offers. */
test.each([
  ['nothing yet', inActivity, {}, true, ['Responda aqui']],
  ['nothing yet, in a chapter', inChapter, {}, true, ['Responda aqui ou no seu caderno...']],
  ['a text', inActivity, { textAnswer: 'Sobe' }, true, ['Sobe', 'EDITAR']],
  ['blanks', inActivity, { textAnswer: ' ' }, true, ['SALVAR RESPOSTA']],
  ['a text, after the end', inActivity, { textAnswer: 'Sobe' }, false, ['Sobe']],
  ['nothing, after the end', inActivity, {}, false, ['Sem resposta']],
  ['photos', inActivity, photos, true, ['Editar imagens selecionadas']],
  ['photos, after the end', inActivity, photos, false, ['Ver fotos']],
  ['photos, in a chapter', inChapter, photos, true, ['Ver fotos']],
  ['files', inActivity, { attachments: [file] }, true, ['Mapa', 'Adicionar mais arquivos']],
  ['files, in a chapter', inChapter, { attachments: [file] }, true, ['Mapa']],
])('an answer that holds %s', (_, place, content, canEditAnswer, expected) => {
  const ids = { activityId: 'activity', chapterId: undefined, ...place };
  const activityId = 'chapterId' in place ? 'chapter' : ids.activityId;
  render(
    <Provider store={open({ ...content, activityId })}>
      <AnswerField
        {...place}
        canEditAnswer={canEditAnswer}
        exercise={makeExercise('q0', 'Essay')}
        onPhotoPress={onPhotoPress}
        questionId="q0-1"
        student={student}
      />
    </Provider>,
  );
  const offers = [
    'Responda aqui',
    'Responda aqui ou no seu caderno...',
    'Sobe',
    'EDITAR',
    'SALVAR RESPOSTA',
    'Sem resposta',
    'Editar imagens selecionadas',
    'Ver fotos',
    'Mapa',
    'Adicionar mais arquivos',
  ];
  expect(offers.filter((offer) => screen.queryByText(offer))).toEqual(expected);
});

test('thirty questions mount no input until one is touched, and a letter draws that one alone', () => {
  const drawn: string[] = [];
  const exercises = Array.from({ length: 30 }, (_, index) => makeExercise(`q${index}`, 'Essay'));
  render(
    <Provider store={open()}>
      {exercises.map((exercise) => (
        <Profiler key={exercise.id} id={exercise.id} onRender={(id) => drawn.push(id)}>
          <AnswerField activityId="activity" canEditAnswer exercise={exercise} questionId={`${exercise.id}-1`} />
        </Profiler>
      ))}
    </Provider>,
  );
  const countInputs = () => screen.UNSAFE_queryAllByType(TextInput).length;
  expect(countInputs()).toBe(0);
  fireEvent.press(screen.getAllByText('Responda aqui')[7] as never);
  expect(countInputs()).toBe(1);
  drawn.length = 0;
  fireEvent.changeText(screen.getByPlaceholderText('Responda aqui'), 'S');
  expect(new Set(drawn)).toEqual(new Set(['q7']));
});

test('an editing tells its end once, also when it took everything back, and never when nothing was written', async () => {
  const told: unknown[] = [];
  const [onEditAnswer, onFinished, setEditingMode] = ['edit', 'finished', 'editing'].map(
    (name) =>
      (...args: unknown[]) =>
        void told.push([name, ...args]),
  );
  render(
    <Provider store={open({ activityId: 'activity', textAnswer: 'Sobe' })}>
      <AnswerField
        activityId="activity"
        canEditAnswer
        exercise={makeExercise('q0', 'Essay')}
        onAnswerTextChangeFinished={onFinished}
        onEditAnswer={onEditAnswer}
        questionId="q0-1"
        setEditingMode={setEditingMode}
      />
    </Provider>,
  );
  const write = (...texts: string[]) => {
    fireEvent.press(screen.getByText('EDITAR'));
    for (const text of texts) fireEvent.changeText(screen.getByDisplayValue(/Sobe/), text);
    fireEvent(screen.getByDisplayValue('Sobe'), 'blur');
  };
  write();
  expect(told).toEqual([['edit'], ['editing', true], ['editing', false]]);
  told.length = 0;
  write('Sobe e', 'Sobe');
  expect(told).toEqual([['edit'], ['editing', true], ['finished', 'Sobe'], ['editing', false]]);
});

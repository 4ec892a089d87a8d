import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { applyMiddleware, createStore } from 'redux';
import { makeActivity } from '@/model/activities/fixtures';
import { exerciseV2Adapter } from '@/model/adapters/exerciseV2Adapter';
import { readStudentWork } from '@/model/adapters/studentWorkAdapter';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import { appReducer } from '@/store/appReducer';
import { createDeferredActions } from '@/store/deferredActions';
import { fetchOf, makeUser } from '@/store/fixtures';
import { ActivityFeedbackContextProvider } from '../grading/ActivityFeedbackContext';
import { ExerciseRenderer } from './ExerciseRenderer';

const asked = { type: 'TextCell', content: '<p>Por que chove?</p>' };
const essay = { question_id: 'a-b-c-d-1', type: 'Essay', wording: [asked], solution: [] };
const choice = { ...essay, type: 'MultipleChoice', choices: [{ id: 'a', content: [] }], correct_choice_id: null };
const file = { type: 'google_drive_file', file_id: 'f', file_name: 'Mapa', mime_type: 'image/png' };
const link = { type: 'uri', title: 'Nuvens', uri: 'a.br/nuvens' };
const comment = { comment: 'Muito bem', grade: '75%', teacher_id: 't', published: true };

/** Odd records that a school may send, and the texts that must be drawn all the same. */
const cases: [string, { exercise?: object; answer?: object; feedback?: object; hasInterval?: boolean }, string[]][] = [
  [
    'a picture without an address',
    { exercise: { questions: [{ ...essay, wording: [{ type: 'ImageCell' }, asked] }] } },
    [],
  ],
  [
    'a cell of a newer kind',
    { exercise: { questions: [{ ...essay, wording: [{ type: 'HologramCell' }, asked] }] } },
    [],
  ],
  ['a question of a newer kind', { exercise: { questions: [{ ...essay, type: 'Matching' }] } }, []],
  ['a choice without content', { exercise: { questions: [choice] } }, ['A']],
  [
    'no solution, origin or context',
    { exercise: { questions: [{ ...essay, solution: null }], context: null, origin: 7 } },
    [],
  ],
  ['no questions', { exercise: { questions: [], context: [asked] } }, []],
  ['an attachment of a newer kind', { answer: { attachments: [{ type: 'hologram' }, file] } }, ['Mapa']],
  ['a link without a scheme', { answer: { attachments: [link] } }, ['a.br/nuvens']],
  ['a link that is a script', { answer: { attachments: [{ ...link, uri: 'javascript:alert(1)' }, file] } }, ['Mapa']],
  ['no photos or files, but null', { answer: { text_answer: 'Sobe', photo_uris: null, attachments: null } }, ['Sobe']],
  ['no calendar interval', { answer: { text_answer: 'Sobe' }, hasInterval: false }, ['Sobe']],
  [
    'feedback without its author',
    { answer: { text_answer: 'Sobe' }, feedback: { ...comment, teacher_id: null } },
    ['Muito bem'],
  ],
  [
    'a grade of long ago',
    { answer: { text_answer: 'Sobe' }, feedback: { ...comment, grade: '0', exercise_id: 7 } },
    ['Sobe'],
  ],
];

test.each(cases)('%s costs nothing else', (_, { exercise, answer, feedback, hasInterval = true }, expected) => {
  const complain = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const ids = { exercise_id: '7', question_id: 'a-b-c-d-1' };
  const sent = { exercise_id: '7', questions: [essay], ...exercise };
  const before = { ...appReducer(undefined, { type: 'PRIME_STATE' }), user: makeUser() };
  const store = createStore(appReducer, before, applyMiddleware(createDeferredActions()));
  const embedded = readStudentWork({
    answers: answer && { activity: [{ ...ids, activity_id: 'activity', member_id: 'ana', ...answer }] },
    feedbacks: feedback && [{ ...ids, homework_id: 'activity', student_id: 'ana', ...feedback }],
  });
  const interval = makeInterval();
  if (hasInterval) store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval });
  const syllabus = makeSyllabus({ periods: [{ chapterPlans: [{ chapterId: 'c1' }] }] });
  const activity = makeActivity({ syllabusId: 's1', startDate: new Date(2024, 2, 1) });
  for (const action of [
    ...fetchOf('syllabiResource', {}).done([syllabus]),
    ...fetchOf('studentActivitiesResource', { syllabusInterval: interval }).done(
      Object.assign([activity], { embedded }),
    ),
  ]) {
    store.dispatch(action);
  }

  render(
    <Provider store={store}>
      <ActivityFeedbackContextProvider showGrade>
        <ExerciseRenderer
          activityId="activity"
          exercise={ExerciseV2.load(exerciseV2Adapter.fromRemote(sent))}
          index={0}
          primaryColor="#000000"
          secondaryColor="#000000"
          showAnswerableField
          student={makeUser()}
        />
      </ActivityFeedbackContextProvider>
    </Provider>,
  );
  const all = ['Questão 01', 'Por que chove?', ...expected];
  expect(all.filter((text) => !screen.queryByText(text))).toEqual([]);
  expect(complain).not.toHaveBeenCalled();
  complain.mockRestore();
});

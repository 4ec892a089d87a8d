/*
 * Writes into three kinds of text fields, wired to the app's own store, and checks that no text is
 * lost, doubled or filed under someone else. `open` signs in and leaves all three fields in the
 * midst of writing; a test then ends or disturbs that and compares the texts in the state with
 * what was typed. Later tests cover texts that arrive from elsewhere during the writing, and how
 * much is drawn anew for a letter. `onEnd`, `drawn` and `kept` are shared by the tests, so the
 * first two are emptied before they are counted.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { saveHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { saveAnswer, saveChapterAnswer } from '@/actions/answers/answers';
import { loginWithEmailAndPass, logout } from '@/actions/login';
import { switchMembership } from '@/actions/switchMembership';
import { openApp } from '@/actions/testing/openApp';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { device } from '@/platform/pretend/pretend';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { storageFactory } from '@/store/persistence/storages';
import { useTypedText } from './useTypedText';

const blank = { choiceId: null, photoURIs: [], attachments: [] };

/** How each kind of field saves a text, and reads all its texts from the state, each with its `place`. */
const fields = {
  question: {
    save: (questionId: string, textAnswer: string): Deferred<unknown> =>
      saveAnswer({ ...blank, activityId: 'activity', exerciseId: 'e', questionId, textAnswer }),
    read: (state: AppState) =>
      Object.values(getMyActivityAnswers(state, { activityId: 'activity', hasActivityEnded: false }))
        .flat()
        .map(({ memberId, questionId, textAnswer }) => ({ memberId, place: questionId, text: textAnswer })),
  },
  exercise: {
    save: (exerciseId: string, textAnswer: string): Deferred<unknown> =>
      saveChapterAnswer({ ...blank, activityId: 'chapter', exerciseId, questionId: null, textAnswer }),
    // Answers of all members in the state are read, not just those of whoever is signed in, so a
    // text filed under the wrong one shows up.
    read: (state: AppState) =>
      state.chapterAnswers.map(({ memberId, exerciseId, textAnswer }) => ({
        memberId,
        place: exerciseId,
        text: textAnswer,
      })),
  },
  comment: {
    save: (studentId: string, comment: string): Deferred<unknown> =>
      saveHomeworkFeedback({ homeworkId: 'a', exerciseId: 'e', questionId: 'q', studentId, comment, grade: null }),
    // A comment is read without its writer. The `memberId` here is whoever is signed in when the
    // state is taken, so it proves nothing about who wrote the comment.
    read: (state: AppState) =>
      Object.values(state.homeworkFeedbacks)
        .flat()
        .map(({ studentId, comment }) => ({ memberId: state.user.membershipId, place: studentId, text: comment })),
  },
};
type FieldName = keyof typeof fields;
const names = Object.keys(fields) as FieldName[];

/**
 * Doubles are kept, so that a text stored twice fails the comparison. Empty texts are left out,
 * and the order is that of `names`, on which the expected lists rely.
 */
const readAll = (state: AppState) =>
  names.flatMap((name) => fields[name].read(state).map((found) => ({ name, ...found }))).filter(({ text }) => text);

const onEnd = jest.fn();
const drawn: FieldName[] = [];

function Field({ name, place }: { name: FieldName; place: string }) {
  drawn.push(name);
  const dispatch = useAppDispatch();
  const storedText = useAppSelector(
    (state) => fields[name].read(state).find((found) => found.place === place)?.text ?? null,
  );
  // `onEnd` gets the field's name in front, so one mock can tell the three fields apart.
  const typed = useTypedText({
    place,
    storedText,
    onStore: (text) => dispatch(fields[name].save(place, text)),
    onEnd: (...args) => onEnd(name, ...args),
  });
  return <TextInput {...typed.input} testID={name} />;
}

/**
 * The key is the name and not the place: with another place the same field stays mounted, and has
 * to end the old text by itself.
 */
const Fields = ({ place }: { place: string }) => names.map((name) => <Field key={name} name={name} place={place} />);

/**
 * Spaces at both ends, a line break and accents: trimming or tidying anywhere on the way would
 * change the text and fail the test.
 */
const wholeText = (name: FieldName) => `  A água,\n de ${name} `;
const values = () => names.map((name) => screen.getByTestId(name).props.value);

async function open() {
  // Otherwise Alice would get back the texts that an earlier test has left unsent.
  await storageFactory('data').clearAllData();
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass('alice', 'beira-rio'));
  await app.settle();
  const writer = app.state().user;
  // Follows the state for as long as the writer is signed in. After a sign-out or a change of
  // membership the current state no longer shows what was stored for the writer; this last one
  // does.
  let heldByWriter = app.state();
  app.store.subscribe(() => {
    if (app.state().user.membershipId === writer.membershipId) heldByWriter = app.state();
  });
  const draw = (place: string) => (
    <Provider store={app.store as never}>
      <Fields place={place} />
    </Provider>
  );
  const view = render(draw('one'));
  onEnd.mockClear();
  for (const name of names) {
    // No blur is sent between the fields, so all three are still being written in when `open`
    // returns.
    fireEvent(screen.getByTestId(name), 'focus');
    // The first letter is stored at once; what follows waits for half a second.
    for (const text of ['  A', wholeText(name)]) fireEvent.changeText(screen.getByTestId(name), text);
  }
  return { ...app, ...view, writer, turnTo: (place: string) => view.rerender(draw(place)), held: () => heldByWriter };
}
type Opened = Awaited<ReturnType<typeof open>>;

const leaveFields = () => {
  for (const name of names) fireEvent(screen.getByTestId(name), 'blur');
};

/**
 * What may interrupt the writing, by the words that complete the test's name. Each way starts from
 * three unfinished texts, and may add checks of its own.
 */
const ways: Record<string, (app: Opened) => unknown> = {
  'leaves the field': leaveFields,
  'closes the screen': ({ unmount }) => unmount(),
  'puts another question in its place': ({ turnTo }) => {
    turnTo('two');
    expect(values()).toEqual(['', '', '']);
  },
  'hides the app': () => {
    // Hiding the app has to store the texts without ending the editing, since the person may come
    // back and write on. The end comes only with the later unmount.
    act(() => device.state('background'));
    expect(onEnd).not.toHaveBeenCalled();
    expect(values()).toEqual(names.map(wholeText));
  },
  'signs out offline': async ({ dispatch }) => {
    // The network goes first, so the sign-out can't count on sending the texts.
    device.network('none');
    await act(() => dispatch(logout()));
  },
  'changes membership': async ({ dispatch, writer }) => {
    const other = writer.memberships.find(({ membershipId }) => membershipId !== writer.membershipId);
    await act(() => dispatch(switchMembership(other?.membershipId ?? '')));
  },
  'takes over for a hand-in': () => act(() => void takeOverUnsavedWork()),
};

let kept = 0;

// The network and the state of the app belong to the pretended device, which outlives a test: a
// way that changed them would otherwise reach into the next one.
afterEach(() => {
  device.network('wifi');
  device.state('active');
});
afterAll(() => {
  process.stdout.write(`▸ Typed texts: ${kept} of ${Object.keys(ways).length * names.length} kept\n`);
});

test.each(Object.entries(ways))('whoever writes and %s finds each text whole, once, in its place', async (way, go) => {
  const app = await open();
  const { membershipId: memberId } = app.writer;
  await go(app);
  const expected = names.map((name) => ({ name, memberId, place: 'one', text: wholeText(name) }));
  const found = readAll(app.held());
  // Counted before the check below, so that a way that fails still adds the texts it did keep.
  // Comparing as JSON depends on the order of the properties: name, memberId, place, text. A
  // `read` that orders them otherwise would lower the count though the check passes.
  kept += expected.filter((one) => found.some((other) => JSON.stringify(one) === JSON.stringify(other))).length;
  expect(found).toEqual(expected);

  // The editing ends once, whatever comes after.
  app.unmount();
  act(() => void takeOverUnsavedWork());
  // One call for each field, even after the unmount and another takeover. The last value is true
  // because the fields were empty when the writing began.
  expect(onEnd.mock.calls).toEqual(names.map((name) => [name, wholeText(name), true]));
  const now = app.state();
  // Where the way has changed who is signed in, the state must hold no text at all.
  if (now.user.membershipId !== memberId) expect([way, readAll(now)]).toEqual([way, []]);
});

test('what is typed while a membership closes never reaches the next one', async () => {
  const { dispatch, state, writer } = await open();
  const other = writer.memberships.find(({ membershipId }) => membershipId !== writer.membershipId);
  await act(() => {
    // The change is started but not awaited, so both texts are typed while it is under way.
    // Returning its promise lets `act` wait until the new membership is in place.
    const changed = dispatch(switchMembership(other?.membershipId ?? ''));
    for (const text of ['late', 'later']) fireEvent.changeText(screen.getByTestId('question'), text);
    return changed;
  });
  expect([state().user.membershipId, readAll(state()), values()]).toEqual([other?.membershipId, [], ['', '', '']]);
});

test('a field that nobody writes in follows the store, and an ending without a word says so', async () => {
  const app = await open();
  // Ends the writing that `open` began; a field with a draft would show the draft instead of
  // simply following the store.
  leaveFields();
  act(() => {
    for (const name of names) app.dispatch(fields[name].save('one', 'newer'));
  });
  expect(values()).toEqual(['newer', 'newer', 'newer']);
  const before = app.state();
  onEnd.mockClear();
  fireEvent(screen.getByTestId('question'), 'focus');
  leaveFields();
  expect(onEnd.mock.calls).toEqual([['question', 'newer', false]]);
  // The very same state object: focusing and leaving without a change must store nothing. The blur
  // of the two fields that had no focus ends nothing either, hence the single call above.
  expect(app.state()).toBe(before);
});

test('what arrives takes the place of an untouched text, and stands above one that is being written', async () => {
  const { dispatch, held } = await open();
  leaveFields();
  const field = screen.getByTestId('exercise');
  const arrive = (text: string) => act(() => void dispatch(fields.exercise.save('one', text)));
  const type = (text: string) => fireEvent.changeText(field, text);

  fireEvent(field, 'focus');
  // Nothing has been typed since the focus, so both arrivals replace the text, even the second,
  // which differs by one space.
  for (const text of [' A água sobe.', 'A água sobe.']) arrive(text);
  expect(field.props.value).toBe('A água sobe.');
  // The first letter is stored at once, the space after it not yet.
  for (const text of ['A água sobe. E', 'A água sobe. E ']) type(text);
  // The arrived text ends with what was stored, "A água sobe. E", so only the lines before that go
  // above the draft, and the space not yet stored survives.
  arrive('Do tablet\n\nA água sobe. E');
  expect(field.props.value).toBe('Do tablet\n\nA água sobe. E ');
  type('Do tablet\n\nA água sobe. E desce');
  // This one shares nothing with the stored text, so it is put whole above the draft, with a blank
  // line between.
  arrive('Outra coisa');
  leaveFields();
  const text = 'Outra coisa\n\nDo tablet\n\nA água sobe. E desce';
  expect(fields.exercise.read(held()).find(({ place }) => place === 'one')).toMatchObject({ text });
});

// What counts is whether the arrived text ends with the line "2". "12" merely ends with that digit
// and goes above as a text of its own; "Não sei\n2" does end with the line, so just "Não sei" is
// added. A mere space before the 2 adds nothing.
test.each([
  ['12', '12\n\n2 litros'],
  [' 2', '2 litros'],
  ['12\n\n2', '12\n\n2 litros'],
  ['Não sei\n2', 'Não sei\n2 litros'],
])('"%s" arrives while "2" becomes "2 litros"', async (arrived, shown) => {
  const { dispatch } = await open();
  const field = screen.getByTestId('exercise');
  for (const text of ['', '2']) fireEvent.changeText(field, text);
  // Longer than the 500 ms between two stores, so "2" is in the store before the writing goes on.
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  fireEvent.changeText(field, '2 litros');
  act(() => void dispatch(fields.exercise.save('one', arrived)));
  expect(field.props.value).toBe(shown);
});

test('a letter draws its own field alone', async () => {
  await open();
  // Emptied in place, since the fields push into this same array. From here on it holds only what
  // the letter causes.
  drawn.length = 0;
  fireEvent.changeText(screen.getByTestId('exercise'), 'A água, d');
  // A set, because the field may well be drawn more than once for a letter; the other two must not
  // be drawn at all.
  expect(new Set(drawn)).toEqual(new Set(['exercise']));
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ChapterHighlight, type ChapterHighlightRecord } from '@/model/models/ChapterHighlight';
import type { Role } from '@/model/records/people';
import { device } from '@/platform/pretend/pretend';
import { createTestStore, fetchOf, makeUser } from '@/store/fixtures';
import { CommentsBalloon } from './CommentsBalloon';
import { HashtagsIndicator } from './HashtagsIndicator';
import { HighlightHeaderIndicator } from './HighlightHeaderIndicator';
import { PrivacyIndicator } from './PrivacyIndicator';
import { SharingSwitch } from './SharingSwitch';

const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000);
const mark = (id: string, fields: Partial<ChapterHighlightRecord> = {}) =>
  new ChapterHighlight({ id, chapterId: 'c', content: '<p>Água</p>', ...fields });
const ofLia = mark('lia', { authorId: 'lia', hashtags: ['prova'], updatedAt: daysAgo(1) });
const ofStranger = mark('stranger', { authorId: 'gone', comment: 'Rever', updatedAt: daysAgo(45) });

function open(children: React.ReactElement, role: Role = 'student') {
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ roles: [role] }) });
  const lia = {
    membershipId: 'lia',
    name: 'Lia da Costa',
    isActivated: true,
    isDeleted: false,
    roles: ['teacher'],
    tagIds: [],
    studentGroupIds: [],
  };
  for (const action of fetchOf('allTeachersAndCoordinatorsResource', {}).done({ lia })) store.dispatch(action);
  render(<Provider store={store as never}>{children}</Provider>);
}
const readTexts = () =>
  screen
    .queryAllByText(/\p{L}/u)
    .map(({ props }) => props.children)
    .filter((text) => typeof text === 'string');

test.each<[Role, string[]]>([
  ['student', ['Você destacou este trecho']],
  ['teacher', ['Somente eu', 'Você destacou este trecho']],
])('a %s finds the own highlight first, and who wrote the others', (role, own) => {
  open(<CommentsBalloon highlights={[ofLia, ofStranger, mark('own')]} primaryColor="green" />, role);
  expect(readTexts().filter((text) => !/^[A-Z]{1,2}$/.test(text))).toEqual([
    ...own,
    'Lia criou hashtags',
    'Ontem',
    'prova',
    'Autor comentou um trecho',
    'há 45 dias',
    'Rever',
  ]);
});

test.each([
  ['shared', true, 'Minhas turmas'],
  ['private', false, 'Somente eu'],
])('a %s note says who reads it, on its page and in its editor', (_, isShared, readers) => {
  const note = { isShared, primaryColor: 'green' };
  render(
    <>
      <PrivacyIndicator {...note} />
      <SharingSwitch {...note} onChange={jest.fn()} />
    </>,
  );
  expect(screen.getAllByText(readers)).toHaveLength(2);
});

test.each([
  ['with a note asks first, and stays when the answer is no', { comment: 'Rever' }, ['Cancelar'], 0],
  ['with a note goes once that is confirmed', { comment: 'Rever' }, ['Excluir'], 1],
  ['with hashtags alone goes at once', { hashtags: ['prova'] }, [], 1],
])('a highlight %s', (_, fields, answers, deletions) => {
  jest.useFakeTimers();
  const onDelete = jest.fn();
  const own = mark('own', fields);
  open(<CommentsBalloon showMoreOptions highlights={[ofLia, own]} primaryColor="green" onDeletePress={onDelete} />);
  fireEvent.press(screen.getByTestId('kebab'));
  expect(screen.queryByText('Editar destaque')).toBeNull();
  act(() => jest.advanceTimersByTime(1000));
  fireEvent.press(screen.getByText('Excluir destaque'));
  act(() => jest.advanceTimersByTime(1000));
  expect(device.alerts.map(({ title }) => title)).toEqual(answers.map(() => 'Tem certeza que deseja excluir?'));
  for (const answer of answers) device.press(answer);
  expect(onDelete.mock.calls).toEqual(Array(deletions).fill([own]));
  jest.useRealTimers();
});

test('a paragraph tells who wrote last, and what kind of notes are the own ones', () => {
  open(
    <HighlightHeaderIndicator
      highlights={[ofStranger, ofLia, mark('own', { comment: 'Rever' })]}
      primaryColor="green"
    />,
  );
  expect(screen.getByText('Lia criou hashtags')).toBeTruthy();
  expect(screen.queryByText(/Autor/)).toBeNull();
  expect([screen.queryByTestId('hashtag-icon'), !!screen.getByTestId('chat-icon')]).toEqual([null, true]);
});

test('a paragraph without highlights draws nothing, and reads nothing of the store', () => {
  // Without a provider, whatever reads the store would throw.
  render(
    <>
      <HighlightHeaderIndicator highlights={[]} primaryColor="green" />
      <CommentsBalloon alwaysShowArrow highlights={[]} primaryColor="green" />
    </>,
  );
  expect(screen.toJSON()).toBeNull();
});

test('a short row of hashtags counts those that it leaves out', () => {
  render(<HashtagsIndicator ellipsize hashtags={['a', 'b', 'c']} primaryColor="green" />);
  expect(readTexts()).toEqual(['a']);
  expect(screen.getByText('+ 2')).toBeTruthy();
});

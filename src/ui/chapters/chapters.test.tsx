import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { device } from '@/platform/pretend/pretend';
import { type AppStore, configureStore } from '@/store/configureStore';
import { makeUser } from '@/store/fixtures';
import { LoadingChapter } from './loading/LoadingChapter';
import { BnccSkillsBottomListModalContainer } from './skills/bnccSkillModals';
import { withNoConnectionModal } from './withNoConnectionModal';

const chapter = { chapterTitle: 'Frações', onBackPress: () => {} };
const textsOnScreen = () => screen.getAllByText(/[a-z%]/i).map(({ props }) => props.children);

it.each([
  [{ syllabusTitle: 'Matemática 6º ano', subjectName: 'Matemática', chapterNumber: 3 }, 'Matemática 6º ano • Cap. 3'],
  [{ syllabusTitle: 'Matemática 6º ano', chapterNumber: 0 }, 'Matemática 6º ano'],
  [{ subjectName: 'Matemática' }, 'Matemática'],
  [{ chapterNumber: 3 }, ' • Cap. 3'],
])('names the chapter that loads by %j', (props, line) => {
  render(<LoadingChapter {...chapter} {...props} progress={0.456} />);
  expect(textsOnScreen()).toEqual([line, 'Frações', '46%']);
});

describe('with a store', () => {
  let store: AppStore;
  const draw = (children: React.ReactNode) => render(<Provider store={store as never}>{children}</Provider>);
  beforeEach(async () => {
    store = await configureStore();
    store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ organizationId: 'org' }) });
  });

  it('stops what needs the network, and asks for the dialog', () => {
    const done: string[] = [];
    const Screen = withNoConnectionModal(({ isOnline, alertIfNotConnected }) => (
      <Text onPress={() => alertIfNotConnected(isOnline) || done.push('done')}>Imprimir</Text>
    ));
    draw(<Screen />);
    const press = () => {
      fireEvent.press(screen.getByText('Imprimir'));
      return [done.length, store.getState().alerts.noConnectionModal];
    };
    expect(press()).toEqual([1, false]);
    act(() => void store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
    expect(press()).toEqual([1, true]);
  });

  it('lists the skills of a chapter once they are there, and asks for none where there are none', async () => {
    const asked: string[] = [];
    device.school(({ url }) => {
      asked.push(url);
      return Response.json([
        { id: 'b', code: 'EF06MA08', text: 'Reconhecer frações.' },
        { id: 'a', code: 'EF06MA07', text: 'Comparar frações.' },
      ]);
    });
    const modal = { chapterId: 'c1', isVisible: true, onClose: () => {}, title: 'Habilidades BNCC' };
    draw(<BnccSkillsBottomListModalContainer {...modal} bnccSkillIds={[]} />);
    expect([screen.toJSON(), asked]).toEqual([null, []]);

    draw(<BnccSkillsBottomListModalContainer {...modal} bnccSkillIds={['a', 'b']} />);
    expect(screen.toJSON()).toBeNull();
    await screen.findByText('Habilidades BNCC (2)');
    expect(textsOnScreen().slice(1)).toEqual(['• (EF06MA08) Reconhecer frações.', '• (EF06MA07) Comparar frações.']);
    expect(asked).toHaveLength(1);
  });
});

import { fireEvent, screen } from '@testing-library/react-native';
import { stopClock } from '@/actions/testing/openApp';
import { fetchResources } from '@/data/resources/fetchResources';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { ChapterOverviewScene } from '@/features/chapter/overview/ChapterOverviewScene';
import { StudentGroupIndexScene } from '@/features/studentGroups/index/StudentGroupIndexScene';
import { StudentGroupOverviewScreen } from '@/features/studentGroups/overview/StudentGroupOverviewScreen';
import { seeDialog } from '@/kit/testing/seeDialog';
import { device } from '@/platform/pretend/pretend';
import { openSignedIn } from './testing/openSignedIn';

beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

const title = 'Um planeta em movimento';

it('shows a chapter that was started on its cover in the list, on the class card and to the students of the class', async () => {
  const teacher = await openSignedIn('caio');
  const { dispatch, navigator, school, settle, show, state } = teacher;
  await fetchResources([getOrganizationStudentGroupsResource(state())], dispatch, state().user);
  const group = Object.values(getOrganizationStudentGroupsResource(state()).data ?? {}).find(
    ({ name }) => name === '6º B',
  );
  const syllabus = getSyllabiResource(state()).data?.find((one) => one.title === 'Ciências 6º ano');
  const chapter = Object.values(state().collections.objects)
    .flatMap(({ chapterDescriptions }) => chapterDescriptions)
    .find((one) => one.title === title);
  const syllabusId = syllabus?.id ?? '';
  const press = async (text: string) => {
    // 6º B, the class of this screen, comes first in the list: its "INICIAR" is meant.
    const [first] = await screen.findAllByText(text);
    fireEvent.press(first ?? screen.root);
    await settle();
    await seeDialog();
  };

  show(
    <ChapterOverviewScene
      chapterId={chapter?.id ?? ''}
      navigator={navigator}
      studentGroupId={group?.id}
      syllabusId={syllabusId}
    />,
  );
  await press('Iniciar com a turma');
  await press('INICIAR');
  await press('SALVAR');
  await screen.findByText('Capítulo iniciado com 6º B');
  screen.unmount();

  show(
    <StudentGroupOverviewScreen
      initialStudentGroupId={group?.id}
      initialSyllabusId={syllabusId}
      initialTabKey="content"
      navigator={navigator}
    />,
  );
  await screen.findByText(title);
  expect(await screen.findByText(/Iniciado com a turma/)).toBeTruthy();
  screen.unmount();

  show(<StudentGroupIndexScene navigator={navigator} />);
  fireEvent.press(await screen.findByTestId('touchable-toolbar-header'));
  await seeDialog();
  fireEvent.press(await screen.findByTestId('Ilha'));
  expect(await screen.findByText('- Cap. 06 iniciado')).toBeTruthy();
  screen.unmount();

  const student = await openSignedIn('bia', () => device.school(school.fetch));
  student.show(<StudentGroupIndexScene navigator={student.navigator} />);
  expect(await screen.findByText('- Cap. 06 iniciado')).toBeTruthy();
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { WebPage } from '@/platform/media/WebPage';
import { device } from '@/platform/pretend/pretend';
import { CoverVideoViewerScene } from './CoverVideoViewerScene';
import { VideoViewerScene } from './VideoViewerScene';
import { VVideoPlayerScreen } from './VVideoPlayerScreen';

let app: Awaited<ReturnType<typeof openApp>>;
const left = { pop: jest.fn(), dismiss: jest.fn() };
const navigator = left as Partial<ScreenNavigator> as ScreenNavigator;
const look = { primaryColor: 'navy', secondaryColor: 'gold' };
const show = (element: React.ReactElement) =>
  render(
    <Provider store={app.store as never}>
      <NavigatorContext value={navigator}>{element}</NavigatorContext>
    </Provider>,
  );
const page = () => screen.UNSAFE_queryByType(WebPage)?.props.page.address;

beforeEach(async () => {
  jest.clearAllMocks();
  device.network('wifi');
  app = await openApp();
  await app.dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await app.settle();
});

const address = 'https://youtu.be/abcdefghijk';
const embedded = 'https://www.youtube-nocookie.com/embed/abcdefghijk?rel=0&autoplay=1&start=5&end=9';
const info = { id: 'v', uri: address, title: 'Uma gota', channel_title: 'Canal da Água' };
const reply =
  (body: unknown, status = 200) =>
  () =>
    new Response(JSON.stringify(body), { status });

test.each<
  [what: string, answer: () => Response | Promise<Response>, uri: string, shows: string, plays: string | undefined]
>([
  ['title and channel', reply(info), address, 'Uma gota', embedded],
  ['an unknown video', reply({ error: 'not_found' }, 404), address, 'Vídeo', embedded],
  ['a refusal', reply({ error: 'no_role' }, 403), address, 'Vídeo', embedded],
  ['nothing readable', () => new Response('<html>'), address, 'Vídeo', embedded],
  ['another record', reply('odd'), address, 'Vídeo', embedded],
  ['a fault', reply({}, 500), address, 'Tentar novamente', undefined],
  [
    'a broken line',
    () => Promise.reject(new TypeError('Network request failed')),
    address,
    'Tentar novamente',
    undefined,
  ],
  ['an address that runs something', reply(info), 'javascript:alert(1)', 'Aconteceu um erro inesperado', undefined],
  ['no address', reply({}, 404), '', 'Aconteceu um erro inesperado', undefined],
])('a video of a page, when the school gives %s', async (_, answer, uri, shows, plays) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const { fetch } = app.school;
  device.school((request) => (request.url.includes('/youtube-video-info') ? answer() : fetch(request)));
  show(<VideoViewerScene {...look} navigator={navigator} uri={uri} startAt={5} endAt={9} />);
  await screen.findByText(shows);
  expect(page()).toBe(plays);
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  expect(left.pop).toHaveBeenCalledTimes(1);
});

test('while the school does not answer, the reader can leave', async () => {
  const { fetch } = app.school;
  device.school((request) => (request.url.includes('/youtube-video-info') ? new Promise(() => {}) : fetch(request)));
  show(<VideoViewerScene {...look} navigator={navigator} uri={address} />);
  await screen.findByLabelText('Carregando');
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  expect(left.pop).toHaveBeenCalledTimes(1);
});

const chapter = { id: 'c1', title: 'A água', versionId: 'v1', subject: { id: 's', name: 'Ciências' } };
const cover = {
  ...look,
  navigator,
  chapter: chapter as unknown as Chapter,
  uri: address,
  videoTitle: 'Uma gota',
  videoId: 'gota',
};

test('a rating shows at once, and reaches the school under the video’s key', async () => {
  show(<CoverVideoViewerScene {...cover} syllabusId="p1" />);
  await screen.findByText('Esta videoaula ajudou você?');
  fireEvent.press(screen.getByText('SIM'));
  await waitFor(() => expect(screen.getByTestId('positively-rate-btn')).toBeSelected());
  await act(() => app.settle());
  const ratings = JSON.stringify(app.school.state.binaryRatings);
  expect(ratings).toContain('p1/c1/gota');
  screen.unmount();
});

test('the report names video and chapter; the time watched is told once, in whole seconds', async () => {
  device.told.length = 0;
  const now = jest.spyOn(Date, 'now');
  const start = Date.now();
  show(<CoverVideoViewerScene {...cover} />);
  expect(screen.queryByText('SIM')).toBeNull();
  fireEvent.press(screen.getByLabelText('Reportar problema.'));
  const told = (call: string) => device.told.filter((one) => one.call === call).map(({ args }) => args);
  await waitFor(() =>
    expect(told('openComposer')).toEqual([
      ['Olá! Gostaria de sugerir uma melhoria ou comunicar um erro na videoaula "Uma gota" do capítulo "A água": '],
    ]),
  );
  now.mockReturnValue(start + 59_900);
  screen.unmount();
  now.mockRestore();
  const watched = told('track').filter(([name]) => name === 'Chapter - View Cover Video');
  expect(watched).toEqual([[expect.anything(), expect.objectContaining({ Duration: 59, chapterTitle: 'A água' })]]);
});

test('a video plays on through a gap in the line, and waits for one where it was opened without', async () => {
  const notice = () => screen.queryByText('Conecte-se à internet');
  show(<CoverVideoViewerScene {...cover} />);
  const played = screen.UNSAFE_getByType(WebPage).instance;
  for (const kind of ['none', 'wifi'] as const) await act(async () => device.network(kind));
  expect(screen.UNSAFE_getByType(WebPage).instance).toBe(played);
  expect(notice()).toBeNull();
  screen.unmount();

  await act(async () => device.network('none'));
  show(<CoverVideoViewerScene {...cover} />);
  expect([notice(), page()]).toEqual([expect.anything(), undefined]);
  await act(async () => device.network('wifi'));
  expect([notice(), page()]).toEqual([null, expect.stringContaining('abcdefghijk')]);
});

test('a linked video tells what keeps its chapter back, and can be left', async () => {
  device.network('none');
  show(<VVideoPlayerScreen navigator={navigator} chapterId="c" videoId="v" syllabusId="gone" />);
  await screen.findByText('Tentar novamente');
  act(() => device.network('wifi'));
  fireEvent.press(await screen.findByText('Voltar'));
  await waitFor(() => expect(left.pop).toHaveBeenCalledTimes(1));
});

test('a linked video that its chapter lacks can be left, also while the school gives no subjects', async () => {
  app = await openApp();
  app.school.control.fault({ path: '/subjects', kind: 'fail', status: 503 });
  await app.dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await app.settle();
  await fetchResources([getSyllabiResource(app.state())], app.dispatch, app.state().user);
  const [syllabus] = getSyllabiResource(app.state()).data ?? [];
  const [chapterId = ''] = syllabus ? getSyllabusChapterIds(syllabus) : [];
  show(<VVideoPlayerScreen navigator={navigator} chapterId={chapterId} videoId="none" syllabusId={syllabus?.id} />);
  fireEvent.press(await screen.findByText('Voltar', {}, { timeout: 20_000 }));
  await waitFor(() => expect(left.dismiss).toHaveBeenCalledTimes(1));
});

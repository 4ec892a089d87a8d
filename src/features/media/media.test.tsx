import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { Provider } from 'react-redux';
import { eventBus } from '@/common/eventBus';
import type { ScreenNavigator } from '@/kit/navigation';
import { pass } from '@/kit/testing/pass';
import * as files from '@/platform/files/files';
import * as gallery from '@/platform/media/gallery';
import { device } from '@/platform/pretend/pretend';
import { type AppStore, configureStore } from '@/store/configureStore';
import { ExpandedImageContainer } from './ExpandedImageContainer';
import { GalleryViewerScene } from './GalleryViewerScene';

const navigator = { dismiss: jest.fn() };
const props = { navigator: navigator as Partial<ScreenNavigator> as ScreenNavigator };
let store: AppStore;
const show = (element: React.ReactElement) => render(<Provider store={store as never}>{element}</Provider>);
const { setTimeout: startTimer } = globalThis;
afterEach(() => {
  globalThis.setTimeout = startTimer;
});
const settle = () => pass(50);

const photo = files.addressOf(`${files.folders.documents}/aula 1.jpg`);
beforeEach(async () => {
  jest.clearAllMocks();
  device.saved.length = 0;
  device.access('library', 'granted');
  store = await configureStore();
  await files.writeText(files.pathOf(photo), 'a picture');
});

test.each([
  ['a picture of the device', photo, 'granted', 'Imagem salva com sucesso.', 1],
  ['without access', photo, 'denied', 'Verifique as permissões nas configurações.', 0],
  ['a file that has gone', `${photo}.old`, 'granted', 'Erro ao salvar imagem.', 0],
] as const)('saving tells the truth, also after two quick presses: %s', async (_, uri, access, notice, copies) => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  device.access('library', access);
  // Ends the pause of 1 s that follows a save. After the pause a press saves another copy.
  let endPause = () => {};
  globalThis.setTimeout = ((run: () => void, ms = 0) => {
    if (ms !== 1000) return startTimer(run, ms);
    endPause = run;
  }) as typeof setTimeout;
  for (const screenOfIt of [
    <ExpandedImageContainer key="1" {...props} uri={uri} />,
    <GalleryViewerScene key="2" {...props} photos={[{ uri }]} />,
  ]) {
    const heard = jest.fn();
    const stop = eventBus.subscribe('save.image', heard);
    show(screenOfIt);
    const button = screen.getByLabelText('Salvar imagem');
    fireEvent.press(button);
    await settle();
    fireEvent.press(button);
    await settle();
    expect(device.saved).toHaveLength(copies);
    expect(heard).toHaveBeenCalledTimes(copies);
    expect(store.getState().notification?.message).toBe(notice);
    stop();
    screen.unmount();
    device.saved.length = 0;
    endPause();
  }
});

test('a picture that finds no room is not called saved, and can be saved once there is some', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(gallery, 'save').mockRejectedValueOnce(new Error('No space left on device'));
  show(<ExpandedImageContainer {...props} uri={photo} />);
  for (const notice of ['Erro ao salvar imagem.', 'Imagem salva com sucesso.']) {
    fireEvent.press(screen.getByLabelText('Salvar imagem'));
    await settle();
    expect(store.getState().notification?.message).toBe(notice);
  }
});

test('quick turns of a photo add up, and four of them are none', async () => {
  show(<GalleryViewerScene {...props} photos={[{ uri: photo }]} shouldShowPhotoRotationButtons />);
  const turn = async (times: number) => {
    for (let left = times; left > 0; left -= 1) fireEvent.press(screen.getByLabelText('Girar para a esquerda'));
    await settle();
    return store.getState().photosRotationByURI[photo];
  };
  expect(await turn(2)).toBe(-180);
  expect(await turn(2)).toBe(0);
});

const odd: [what: string, photos: { uri: string }[] | undefined, at: number][] = [
  ['nothing at all', undefined, 0],
  ['no photos', [], 0],
  ['no address', [{ uri: '' }], 0],
  ['an address of undefined', [{} as { uri: string }], 0],
  ['a script', [{ uri: 'javascript:alert(1)' }], 0],
  ['a file that left', [{ uri: `${photo}.old` }], 0],
  ['position 99', [{ uri: photo }, { uri: photo }], 99],
  ['position -1', [{ uri: photo }], -1],
  ['a position that is no number', [{ uri: photo }], Number.NaN],
  ['the same photo three times', [{ uri: photo }, { uri: photo }, { uri: photo }], 1],
];

test.each(odd)('odd data opens, tells what is wrong, and can be closed once: %s', (_, photos, at) => {
  const complain = jest.spyOn(console, 'error');
  // The clock stands still: so the two presses count as quick ones, however busy the machine is.
  const clock = jest.spyOn(performance, 'now').mockReturnValue(0);
  const closed = jest.fn();
  for (const screenOfIt of [
    <GalleryViewerScene key="1" {...props} photos={photos} initiallySelectedIndex={at} onClosePress={closed} />,
    <ExpandedImageContainer key="2" {...props} uri={photos?.[0]?.uri} />,
  ]) {
    show(screenOfIt);
    for (const image of screen.UNSAFE_queryAllByType(Image)) fireEvent(image, 'error');
    const close = screen.getByTestId('close-button');
    fireEvent.press(close);
    fireEvent.press(close);
    screen.unmount();
  }
  expect(closed).toHaveBeenCalledTimes(1);
  expect(navigator.dismiss).toHaveBeenCalledTimes(1);
  expect(complain).not.toHaveBeenCalled();
  complain.mockRestore();
  clock.mockRestore();
});

test('Android’s back button tells the opener too, and the status bar gets its colour back', async () => {
  const closed = jest.fn();
  show(<GalleryViewerScene {...props} photos={[{ uri: 'a' }, { uri: 'b' }]} onClosePress={closed} />);
  await settle();
  fireEvent.press(screen.getByLabelText('Miniatura da foto 2. Não selecionada.'));
  expect(device.back()).toBe(true);
  expect(closed).toHaveBeenCalledWith(1);
  screen.unmount();

  const heard = jest.fn();
  const stop = eventBus.subscribe('expanded.image', heard);
  show(<ExpandedImageContainer {...props} uri={photo} />);
  await settle();
  expect(device.statusBar.color).toBe('rgba(0, 0, 0, 1)');
  expect(device.back()).toBe(true);
  expect(heard.mock.calls).toEqual([[{ expanded: true, uri: photo }], [{ expanded: false, uri: photo }]]);
  screen.unmount();
  expect(device.statusBar.color).toBe('rgba(0, 0, 0, 0.2)');
  stop();
});

test('the page’s own picture stands in for a larger one that does not come', () => {
  const shown = () => screen.UNSAFE_queryAllByType(Image).map(({ props: image }) => image.source.uri);
  show(<ExpandedImageContainer {...props} uri="https://a.br/large.jpg" pageUri={photo} />);
  expect(shown()).toEqual([photo, 'https://a.br/large.jpg']);
  for (const image of screen.UNSAFE_queryAllByType(Image)) {
    if (image.props.source.uri === photo)
      fireEvent(image, 'load', { nativeEvent: { source: { width: 8, height: 6 } } });
    else fireEvent(image, 'error');
  }
  expect(shown()).toEqual([photo]);
  expect(screen.queryByText('Tentar novamente')).toBeNull();
  expect(screen.queryByLabelText('Salvar imagem')).toBeNull();
});

/*
 * Tests the photo screen from the outside, by labels, texts and touches, and the page and edge
 * arithmetic directly. `Manager` plays the parent that keeps the selected index, and `show` draws
 * it and lets pending work finish. Time is faked in every test and moves only through `wait`, so
 * delays are checked to the millisecond. The callbacks share the one mock `press`, whose argument
 * tells them apart.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactElement, useState } from 'react';
import { Image } from 'react-native';
import { ImageDetails } from './ImageDetails';
import { PhotosManager, type PhotosManagerProps } from './PhotosManager';
import { fitInto, getPageAfterSwipe, keepWithin, turn } from './photoGeometry';

const press = jest.fn();
beforeEach(() => {
  jest.useFakeTimers();
  // The mock is shared by the whole file, so calls from an earlier test would otherwise be counted
  // in the next one.
  press.mockClear();
});
afterEach(() => jest.useRealTimers());
/** Draws an element, and waits for its thumbnails, which come right after. */
const show = async (element: ReactElement, draw: (element: ReactElement) => unknown = render) => {
  draw(element);
  // An empty async `act` lets promises that are already waiting settle, and applies the state they
  // set before the test looks.
  await act(async () => undefined);
};
/**
 * Runs within `act`, so that state set by a timer is drawn before the next line of the test.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));

const name = (count: number) => Array.from({ length: count }, (_, index) => `https://a.br/${index + 1}.jpg`);

/**
 * The other props are spread last, so a test can replace any of the callbacks given here.
 */
function Manager({ photoURIs = name(3), selectedIndex: first = 0, ...props }: Partial<PhotosManagerProps>) {
  // The prop is read at the first drawing only. After a `rerender` the index stays what it was.
  const [selectedIndex, setSelectedIndex] = useState(first);
  return (
    <PhotosManager
      photoURIs={photoURIs}
      selectedIndex={selectedIndex}
      onSelectedIndexChange={setSelectedIndex}
      onAddPhotoFromCameraPress={() => press('camera')}
      onAddPhotoFromGalleryPress={() => press('gallery')}
      onConfirmPhotoSelection={() => press('save')}
      {...props}
    />
  );
}
/**
 * The label has to begin with "Foto", which leaves out images with another label or none.
 */
const shownPhotos = () =>
  screen.UNSAFE_queryAllByType(Image).filter((image) => /^Foto/.test(image.props.accessibilityLabel));

// Without a flick, 2.51 gives `ceil(2.01)`, so 3, and 2.5 gives `ceil(2)`, so 2. A flick with `by`
// -40 and speed -0.5 goes one page on, from 2 to 3. With -280 and 0.5 the signs differ and page 2
// stays, though the position alone would give 3. Beyond the last page, 10 is cut to 9.
test.each([
  ['half a page and a bit', 2.51, 2, -204, 0, 3],
  ['exactly half a page', 2.5, 2, -200, 0, 2],
  ['a quick flick of a few points', 2.1, 2, -40, -0.5, 3],
  ['a flick back', 1.9, 2, 40, 0.5, 1],
  ['a long drag that is thrown back', 2.7, 2, -280, 0.5, 2],
  ['a flick beyond the last', 9, 9, -40, -2, 9],
  ['a flick before the first', 0, 0, 40, 2, 0],
])('a swipe by %s', (_, position, selected, by, speed, page) => {
  expect(getPageAfterSwipe(position, selected, { by, speed }, 10)).toBe(page);
});

test('a photo turned by a quarter is whole, and keeps its edges in the window', () => {
  const window = { width: 400, height: 800 };
  // The turned box is 1200 by 600. The smaller ratio is 400 / 1200, which gives 400 by 200.
  const photo = fitInto(window, turn({ width: 600, height: 1200 }, -90));
  expect(photo).toEqual({ width: 400, height: 200 });
  // At scale 2 the photo is 800 by 400. It may move (800 - 400) / 2 = 200 points sideways, and not
  // at all up or down, as it is lower than the window.
  expect(keepWithin({ scale: 2, x: 900, y: 50 }, photo, window)).toEqual({ scale: 2, x: 200, y: 0 });
});

test('a full answer takes no more photos, an empty one has none to delete', async () => {
  const look = () =>
    ['Abrir galeria de imagens', 'Abrir câmera para tirar foto', 'Excluir'].map(
      (label) => screen.getByLabelText(label).props.accessibilityState.disabled === true,
    );
  await show(<Manager photoURIs={name(10)} photoLimit={10} />);
  expect(look()).toEqual([true, true, false]);
  expect(screen.getByText('Limite de 10 fotos')).toBeTruthy();
  // No index lies in an empty array, so deleting is off whichever index is selected.
  await show(<Manager photoURIs={[]} photoLimit={10} selectedIndex={-1} />, screen.rerender);
  expect(look()).toEqual([false, false, true]);
  expect(screen.getByText('Você possui 0 fotos :(')).toBeTruthy();
  fireEvent.press(screen.getByTestId('use-photo-btn'));
  expect(press).toHaveBeenCalledWith('save');
});

test('several presses open the camera once, and none does after the screen was left', async () => {
  await show(<Manager />);
  const camera = screen.getByLabelText('Abrir câmera para tirar foto');
  // The presses come at 0, 400 and 800 ms. At 1200 ms nothing has been called yet, so each press
  // must start the delay anew. The one call has come by 1300 ms, 500 after the last press.
  for (let times = 0; times < 3; times += 1) {
    fireEvent.press(camera);
    wait(400);
  }
  expect(press).not.toHaveBeenCalled();
  wait(100);
  expect(press.mock.calls).toEqual([['camera']]);
  fireEvent.press(camera);
  // Leaves while the fourth press is still waiting. The count must stay at 1 however long the
  // clock runs on.
  screen.unmount();
  wait(1000);
  expect(press).toHaveBeenCalledTimes(1);
});

test('thumbnails tell which photo is selected, and whose upload has failed', async () => {
  const photoURIs = name(2);
  await show(<Manager photoURIs={photoURIs} photoUploads={{ [photoURIs[1] ?? '']: { failed: true } }} />);
  expect(screen.getAllByTestId('warning-icon')).toHaveLength(1);
  // The new label appears only if the press went up to `Manager` and came back as the selected
  // index.
  fireEvent.press(screen.getByLabelText('Miniatura da foto 2. Não selecionada.'));
  expect(screen.getByLabelText('Miniatura da foto 2. Selecionada.')).toBeTruthy();
});

test('readers see thumbnails from two photos on, and turn photos only where that is offered', async () => {
  const turnPhoto = () => screen.queryByLabelText('Girar para a esquerda');
  await show(<Manager readOnly photoURIs={name(1)} onPhotoRotationChange={press} />);
  expect(screen.queryByLabelText(/^Miniatura/)).toBeNull();
  expect(turnPhoto()).toBeNull();
  await show(<Manager readOnly onPhotoRotationChange={press} shouldShowPhotoRotationButtons />, screen.rerender);
  expect(screen.getAllByLabelText(/^Miniatura/)).toHaveLength(3);
  // `Manager` does pass `onConfirmPhotoSelection`, but `readOnly` keeps it from the footer.
  expect(screen.queryByTestId('use-photo-btn')).toBeNull();
  fireEvent.press(screen.getByLabelText('Girar para a esquerda'));
  wait(20);
  expect(press).toHaveBeenCalledWith(-90);
});

test('of 30 photos three are loaded, the selected one first, and a moving finger draws nothing', async () => {
  const photoURIs = name(30);
  let drawings = 0;
  // A getter in place of a plain number counts how often drawing looks up the seventh photo's
  // turn.
  const turns = {
    /** Read at every drawing. */
    get [photoURIs[6] ?? '']() {
      drawings += 1;
      return 0;
    },
  };
  await show(<Manager readOnly photoURIs={photoURIs} selectedIndex={6} photosRotationByURI={turns} />);
  expect(shownPhotos().map(({ props }) => props.accessibilityLabel)).toEqual(['Foto 7 de 30']);
  // Until the selected photo reports that it has loaded, it is the only one. Its neighbours come
  // after that.
  for (const photo of shownPhotos()) fireEvent(photo, 'load', { nativeEvent: { source: { width: 800, height: 600 } } });
  expect(shownPhotos()).toHaveLength(3);

  const surface = screen.getByTestId('photo-surface');
  const touch = (event: string, ...touches: { pageX: number; pageY: number }[]) =>
    fireEvent(surface, event, { nativeEvent: { ...touches[0], touches } });
  const at = (pageX: number) => ({ pageX, pageY: 300 });
  touch('responderGrant', at(200));
  touch('responderMove', at(190));
  // Shows that the counter works. Without this, the zero below would prove nothing.
  expect(drawings).toBeGreaterThan(0);
  drawings = 0;
  for (let x = 0; x < 100; x += 1) touch('responderMove', at(190 - x));
  expect(drawings).toBe(0);

  touch('responderStart', at(100), at(200));
  // The fingers go from 100 to 120 points apart, so the scale goes from 1 to 1.2.
  touch('responderMove', at(90), at(210)); // this zooms in, which hides the bars
  expect(drawings).toBeGreaterThan(0);
  drawings = 0;
  // The fingers end 219 points apart, which makes a scale of 2.19. That is still above 1 and below
  // the largest scale, so the bars stay hidden and no state changes.
  for (let x = 0; x < 100; x += 1) touch('responderMove', at(90 - x / 2), at(210 + x / 2));
  expect(drawings).toBe(0);
});

test('a photo that does not come can be asked for again', async () => {
  await show(<Manager readOnly photoURIs={name(1)} />);
  const [photo] = shownPhotos();
  if (!photo) throw new Error('no photo');
  fireEvent(photo, 'error');
  expect(shownPhotos()).toHaveLength(0);
  fireEvent.press(screen.getByText('Tentar novamente'));
  expect(shownPhotos()).toHaveLength(1);
});

test('VoiceOver finds the way out of an open caption, which it would not within one large button', async () => {
  await show(<ImageDetails title="A água" subtitle="Ela evapora." />);
  fireEvent.press(screen.getByText('Ver mais'));
  const around: unknown[] = [];
  // An accessible view is one single element to VoiceOver, and what lies in it can't be reached by
  // itself. So every view around the text is checked, up to the root.
  for (let view = screen.getByText('Ver menos').parent; view; view = view.parent) around.push(view.props.accessible);
  expect(around).not.toContain(true);
});

/*
 * Plays touches and keys on the photo screens and compares what is then seen, as a short text such
 * as 'Foto 7, 2.0, no bars'. Two tables hold gestures with their expected ends, and a loop over
 * each opens the screen anew for every row and dismisses it afterwards. Further tests cover
 * turning a photo, long captions and a very wide picture. All share one page, one hand and ten
 * photos, which are made after sign-in.
 */
import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import { look, makePhotos, present } from './photoSteps';
import { device, opened } from './place';
import { signIn } from './steps';
import { phone, tablet } from './support';
import { type Fingers, newFingers, pass } from './touch';

let photos: string[];
let hand: Fingers;

before(async () => {
  // `device.page` is read from here on. The helpers below are functions for that reason: they look
  // it up when called, not when the module loads.
  await opened;
  await signIn(device.page, 'lia');
  photos = await makePhotos(device.page, 10);
  hand = await newFingers(device.page, { steady: true });
});

const middle = { x: phone.width / 2, y: phone.height / 2 };
const slow = 250;
const wait = (ms: number) => pass(device.page, ms);

async function drag(by: { x?: number; y?: number }, ms = slow) {
  await hand.down(1, middle);
  await hand.move({ 1: by }, ms);
  // Only a drag at the default pace passes 150 here. A flick passes 0, so that nothing slows its
  // end.
  await hand.up(1, ms === slow ? 150 : 0);
}
/** Taps without waiting for a busy page: otherwise a double tap would become two single ones. */
async function tap(times = 1, at = middle) {
  // The touches are sent without waiting for their answers, about 80 ms apart, and awaited
  // together at the end, so that a failed one still fails the test.
  const touches: Promise<void>[] = [];
  for (let left = times; left > 0; left -= 1) {
    touches.push(hand.down(1, at), hand.up(1));
    await device.page.waitForTimeout(80);
  }
  await Promise.all(touches);
}
/**
 * The fingers start 120 points apart. With 60 they end 240 apart, which is twice as far and gives
 * zoom 2.0. With 130 they end 380 apart, a factor of about 3.2, yet the table expects 3.0, so the
 * zoom has an upper limit.
 */
async function pinch(by: number) {
  await hand.down(1, { ...middle, x: middle.x - 60 });
  await hand.down(2, { ...middle, x: middle.x + 60 });
  await hand.move({ 1: { x: -by }, 2: { x: by } });
  await hand.up(1);
  await hand.up(2);
}
const turnDevice = async () => {
  await device.page.setViewportSize({ width: phone.height, height: phone.width });
};
/** Where the edges of a zoomed photo lie, from those of the window. */
const edges = () =>
  device.page.getByAltText('Foto 7 de 10').evaluate((photo) => {
    // Both are 0 where the photo's edge meets that of the window. A centred photo at zoom 2.0 has
    // a negative left and a positive right, each half a window wide.
    const { left, right } = photo.getBoundingClientRect();
    return { left: Math.round(left), right: Math.round(right - innerWidth) };
  });

/**
 * Every row starts at photo 7, which has neighbours on both sides. Distance and speed both count:
 * 120 points at the slow pace turn no page, while 90 points within 32 ms do.
 */
const gallery: [what: string, act: () => Promise<unknown>, then: string][] = [
  ['nothing', async () => {}, 'Foto 7, 1.0, bars'],
  ['a swipe', () => drag({ x: -250 }), 'Foto 8, 1.0, bars'],
  ['a swipe back', () => drag({ x: 250 }), 'Foto 6, 1.0, bars'],
  ['a short drag', () => drag({ x: -120 }), 'Foto 7, 1.0, bars'],
  ['a flick', () => drag({ x: -90 }, 32), 'Foto 8, 1.0, bars'],
  [
    'two flicks, the second while the page still moves',
    async () => {
      await drag({ x: -90 }, 32);
      await drag({ x: -90 }, 32);
    },
    'Foto 9, 1.0, bars',
  ],
  ['a drag down', () => drag({ y: 200 }), 'Foto 7, 1.0, bars'],
  [
    'a second finger during a swipe',
    async () => {
      await hand.down(1, middle);
      await hand.move({ 1: { x: -150 } });
      // The second finger comes in the middle of the swipe and leaves before it ends. The page
      // must then fall back to photo 7.
      await hand.down(2, { ...middle, y: middle.y + 100 });
      await device.page.waitForTimeout(50);
      await hand.up(2);
      await hand.move({ 1: { x: -30 } });
      await hand.up(1);
    },
    'Foto 7, 1.0, bars',
  ],
  ['two fingers apart', () => pinch(60), 'Foto 7, 2.0, no bars'],
  ['two fingers far apart', () => pinch(130), 'Foto 7, 3.0, no bars'],
  [
    'two fingers apart, and not quite together again',
    async () => {
      await pinch(60);
      // Brings the fingers from 120 to 60.2 points apart, a factor of about 0.502. From zoom 2.0
      // that leaves 1.003, which must count as not zoomed, with the bars back.
      await pinch(-29.9);
    },
    'Foto 7, 1.0, bars',
  ],
  ['a tap', () => tap(), 'Foto 7, 1.0, no bars'],
  [
    'a tap, and another later',
    async () => {
      await tap();
      // Long enough for two single taps: the first hides the bars and the second brings them back.
      await wait(600);
      await tap();
    },
    'Foto 7, 1.0, bars',
  ],
  ['a double tap', () => tap(2), 'Foto 7, 2.0, no bars'],
  ['three taps', () => tap(3), 'Foto 7, 1.0, bars'],
  [
    'two double taps',
    async () => {
      await tap(2);
      // Keeps the pairs apart, or they would be four quick taps.
      await wait(800);
      await tap(2);
    },
    'Foto 7, 1.0, bars',
  ],
  [
    'a zoomed photo dragged to its left edge, and on',
    async () => {
      await pinch(60);
      await drag({ x: 190 });
      // Pulls on past the edge. The photo must stop there, and the gallery must not turn to photo
      // 6.
      await drag({ x: 190 });
      assert.equal((await edges()).left, 0);
    },
    'Foto 7, 2.0, no bars',
  ],
  [
    'a zoomed photo dragged to its right edge, and on',
    async () => {
      await pinch(60);
      await drag({ x: -190 });
      await drag({ x: -190 });
      assert.equal((await edges()).right, 0);
    },
    'Foto 7, 2.0, no bars',
  ],
  ['the right arrow', () => device.page.keyboard.press('ArrowRight'), 'Foto 8, 1.0, bars'],
  ['the left arrow', () => device.page.keyboard.press('ArrowLeft'), 'Foto 6, 1.0, bars'],
  [
    'an arrow over a zoomed photo',
    async () => {
      await pinch(60);
      await device.page.keyboard.press('ArrowLeft');
      // The arrow moves the zoomed photo to its left edge instead of turning the page. The wait
      // lets that movement end before it is measured.
      await wait(400);
      assert.equal((await edges()).left, 0);
    },
    'Foto 7, 2.0, no bars',
  ],
  ['a turn of the device', turnDevice, 'Foto 7, 1.0, bars'],
];

test('every gesture over a gallery ends where it should', async () => {
  const { page } = device;
  for (const [what, act, then] of gallery) {
    // The index counts from 0, so 6 is 'Foto 7'.
    await present(page, 'GalleryViewer', { photos: photos.map((uri) => ({ uri })), initiallySelectedIndex: 6 });
    await page.getByAltText('Foto 7 de 10').waitFor();
    await wait(600);
    await act();
    assert.equal(await look(page), then, what);
    // Undoes the turn of the device, since the next row and `middle` count on the phone's size.
    await page.setViewportSize(phone);
    await page.evaluate(() => window.app.navigator.dismissAll());
    // Without this the next row could find the old photo and act on a screen that is going away.
    await page.getByAltText('Foto 7 de 10').waitFor({ state: 'detached' });
  }
});

/**
 * The limit lies between 70 and 71 points, in both directions. At zoom 2.0 even 300 points don't
 * close the picture.
 */
const expanded: [what: string, act: () => Promise<unknown>, then: string][] = [
  ['70 points down', () => drag({ y: 70 }), 'Imagem, 1.0, bars'],
  ['70 points up', () => drag({ y: -70 }), 'Imagem, 1.0, bars'],
  ['71 points down', () => drag({ y: 71 }), 'closed'],
  ['71 points up', () => drag({ y: -71 }), 'closed'],
  [
    'a long drag of a zoomed picture',
    async () => {
      await tap(2);
      await wait(800);
      await drag({ y: 300 });
    },
    'Imagem, 2.0, no bars',
  ],
  ['a tap', () => tap(), 'Imagem, 1.0, no bars'],
];

test('a drag up or down closes an expanded picture, unless it is zoomed', async () => {
  const { page } = device;
  const screen = page.getByTestId('expanded-image-container');
  for (const [what, act, then] of expanded) {
    await present(page, 'ExpandedImage', { uri: photos[0] });
    await wait(300);
    await act();
    // Rows that expect closing wait for it here. For the others the pause below gives a wrongly
    // closing screen time to vanish before it is counted.
    if (then === 'closed') await screen.waitFor({ state: 'detached' });
    await wait(400);
    assert.equal((await screen.count()) ? await look(page) : 'closed', then, what);
    await page.evaluate(() => window.app.navigator.dismissAll());
    await screen.waitFor({ state: 'detached' });
  }
});

test('a page that was photographed sideways is turned upright, whole, and stays so after a restart', async () => {
  const { page } = device;
  const open = async () => {
    await present(page, 'GalleryViewer', { photos: [{ uri: photos[0] }], shouldShowPhotoRotationButtons: true });
    await page.getByAltText('Foto 1 de 1').waitFor();
  };
  /** The size of the picture as it is seen, and how it is turned. */
  const seen = () =>
    page.getByAltText('Foto 1 de 1').evaluate((photo) => {
      // This rectangle is measured after the rotation. To fill an upright window, the element
      // itself must be as wide as the window is high, and as high as it is wide.
      const { width, height } = photo.getBoundingClientRect();
      return `${Math.round(width)} x ${Math.round(height)}, ${photo.parentElement?.style.transform}`;
    });
  const upright = `${phone.width} x ${phone.height}, rotate(90deg)`;
  await open();
  await page.getByRole('button', { name: 'Girar para a direita' }).tap();
  await wait(300);
  assert.equal(await seen(), upright);
  // The turn must be stored before the reload, which drops what the page holds in memory.
  await page.evaluate(() => window.store.save());
  await page.reload();
  await page.waitForFunction(() => window.app);
  await open();
  assert.equal(await seen(), upright);
  await page.getByTestId('close-button').tap();
});

for (const [name, size] of Object.entries({ phone: { width: 360, height: 740 }, tablet })) {
  test(`on a ${name} a long caption is read to its end, and the opener learns what was seen last`, async () => {
    const { page } = device;
    await page.setViewportSize(size);
    // The closing sentence stands once, at the very end, and so marks the end of the caption.
    const subtitle = `<p>${'A água evapora e forma nuvens. '.repeat(100)}Fim da legenda.</p>`;
    await present(page, 'GalleryViewer', { photos: photos.map((uri) => ({ uri, subtitle })) });
    await page.getByTestId('see-more').tap();
    await wait(300);
    const text = page.getByText('Fim da legenda.');
    const least = size.height / 2;
    for (let pulls = 0; pulls < 12; pulls += 1) {
      await hand.down(1, { x: size.width / 2, y: size.height - 160 });
      // The finger ends 40 points below the middle at either size. On the phone it goes from 580
      // up by 170 to 410, and the middle is at 370. Twelve pulls make 2040 points there.
      await hand.move({ 1: { y: 200 - least } }, 100);
      await hand.up(1);
    }
    await wait(500);
    // The sentence belongs to the one long paragraph, so its lower edge is the end of the whole
    // caption. On the phone that must lie above 654.
    const end = await text.evaluate((paragraph) => paragraph.getBoundingClientRect().bottom);
    assert.ok(end < size.height - 86, `the caption ends at ${end}`);
    await page.getByTestId('see-less').tap();
    await page.getByTestId('see-more').waitFor();
    await page.getByLabel('Miniatura da foto 3. Não selecionada.').tap();
    assert.equal((await look(page)).split(',')[0], 'Foto 3');
    await page.getByTestId('close-button').tap();
    await page.getByTestId('see-more').waitFor({ state: 'detached' });
    // The opener is told an index from 0, so photo 3 gives 2. `present` stores it on the window
    // when the screen is closed by its button.
    assert.equal(await page.evaluate(() => Reflect.get(window, 'closedAt')), 2);
  });
}

test('a picture 12,000 pixels wide is whole in the window, and can be zoomed', async () => {
  const { page } = device;
  // The width is part of the file name, so this picture doesn't overwrite the first of the ten.
  const [uri] = await makePhotos(page, [{ width: 12_000, height: 2000 }]);
  for (const [screen, props, photo] of [
    ['ExpandedImage', { uri }, 'Imagem'],
    ['GalleryViewer', { photos: [{ uri }] }, 'Foto 1'],
  ] as const) {
    await present(page, screen, props);
    await page.getByAltText(/^(Foto 1 de 1|Imagem)$/).waitFor();
    await wait(500);
    assert.equal(await look(page), `${photo}, 1.0, bars`);
    // `look` has just waited 800 ms, so these two taps can't join an earlier one.
    await tap(2);
    assert.equal(await look(page), `${photo}, 2.0, no bars`);
    await page.evaluate(() => window.app.navigator.dismissAll());
    await page.getByAltText(/^(Foto 1 de 1|Imagem)$/).waitFor({ state: 'detached' });
  }
});

/*
 * Tries the pager and the collapsing header by themselves, on a page that shows nothing but one of
 * them. The tests act with fingers, keys, buttons and new window sizes, pause until the movement
 * has ended, and then measure the document. Without the pauses they would measure places halfway.
 * The pager's page also lists what the pager reported, so that a test can tell a move of the
 * reader from one that the app made.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { openKit } from './kitPage';
import { phone } from './support';
import { newFingers, pass, swipe } from './touch';

const turned = { width: phone.height, height: phone.width };
const ofText = (page: Page, text: string) => page.getByText(text, { exact: true });
const settled = (page: Page, ms = 1600) => pass(page, ms);

/** The cards that fill the screen, and the pages that the pager reported. */
const seen = (page: Page) =>
  page.evaluate(() => {
    const cards = [...document.querySelectorAll('[data-testid=card]')];
    // A card counts when its left edge is less than 2 pixels from the window's, which forgives
    // fractions of a pixel. A pager that stopped between two cards shows none, and the comparison
    // with the expected card fails.
    const shown = cards.filter((card) => Math.abs(card.getBoundingClientRect().left) < 2);
    return {
      card: shown.map(({ textContent }) => textContent).join(),
      told: document.querySelector('[data-testid=told]')?.textContent,
      filled: cards.length,
    };
  });

async function dragBy(page: Page, x: number) {
  const fingers = await newFingers(page);
  await fingers.down(1, { x: 300, y: 300 });
  await fingers.move({ 1: { x } });
  await fingers.up(1, 100);
}

test('the pager ends on the right card, and reports the moves of the reader alone', async () => {
  const page = await openKit({ kit: 'pager' });
  const press = (text: string) => ofText(page, text).tap();
  // Each move starts where the one before ended, and names the card that must then fill the screen
  // and the whole list of reports so far. The short drag stays on card 2 but is reported, which
  // makes "2 2". Jumps, turns and a smaller number of cards may change the card, but leave the
  // list as it was.
  const moves: [name: string, act: () => Promise<unknown>, card: string, told: string][] = [
    ['a swipe', () => dragBy(page, -250), '2', '2'],
    ['a short drag', () => dragBy(page, -30), '2', '2 2'],
    [
      'an arrow key',
      async () => {
        // Touches the pager before the key is pressed. `nth` counts from 0, so this is the second
        // card.
        await page.getByTestId('card').nth(1).tap();
        await page.keyboard.press('ArrowRight');
      },
      '3',
      '2 2 3',
    ],
    ['an arrow button', () => page.getByTestId('right-button').tap(), '4', '2 2 3 4'],
    ['a jump', () => press('Ir à 12'), '12', '2 2 3 4'],
    [
      'a second jump during the first',
      async () => {
        // Nothing waits between the two taps, so the second comes while the first jump is under
        // way. The later target has to win: 7, not 50.
        await press('Ir à 50');
        await press('Ir à 7');
      },
      '7',
      '2 2 3 4',
    ],
    ['a turn', () => page.setViewportSize(turned), '7', '2 2 3 4'],
    ['a turn back', () => page.setViewportSize(phone), '7', '2 2 3 4'],
    ['fewer cards', () => press('Só 4'), '4', '2 2 3 4'],
    ['one card', () => press('Só 1'), '1', '2 2 3 4'],
  ];
  for (const [name, act, card, told] of moves) {
    await act();
    await settled(page);
    // The number of cards may vary within its bound, so it is split off; the card and the reports
    // have to match exactly.
    const { filled, ...now } = await seen(page);
    assert.deepEqual(now, { card, told }, name);
    // However many pages there are, 60 at the start, no more than five may be in the document
    // after a move.
    assert.ok(filled <= 5, `${filled} cards hold content`);
  }
});

test('wherever a drag during a jump ends, the reader sees the page that the pager told last', async () => {
  const page = await openKit({ kit: 'pager' });
  await ofText(page, 'Ir à 50').tap();
  // Waits until the pager has moved by more than one screen, so that the finger comes down during
  // the jump. A touch before that would be a plain drag on the first page.
  await page.waitForFunction(() => (document.querySelector('[data-testid=pager]')?.scrollLeft ?? 0) > innerWidth);
  await dragBy(page, -100);
  await settled(page);
  const { card, told } = await seen(page);
  // Where the drag ends depends on the timing, so no fixed page is expected: if the list ends with
  // 17, card 17 has to fill the screen. The counter below has to agree as well.
  assert.equal(told?.split(' ').at(-1), card);
  await ofText(page, `${card} de 60`).waitFor();
});

/** Hides the pager's screen, as the navigator does with one that another screen covers, or shows it again. */
const cover = (page: Page, isCovered: boolean) =>
  page.getByTestId('pager').evaluate(
    (pager, display) => {
      for (const screen of document.querySelectorAll<HTMLElement>('#root > *')) {
        // Only the child of the root that holds the pager is changed. While its display is none it
        // has no size, so a pager that measures itself then finds a width of 0.
        if (screen.contains(pager)) screen.style.display = display;
      }
    },
    isCovered ? 'none' : '',
  );

test('a pager that is turned under another screen keeps its page, and tells nobody', async () => {
  const page = await openKit({ kit: 'pager' });
  await page.setViewportSize(phone);
  await dragBy(page, -250);
  await settled(page);
  // Each round turns the device only while the pager is covered. The short pause lets the pager
  // react to the new size before it is shown again.
  for (const size of [turned, phone, turned]) {
    await cover(page, true);
    await page.setViewportSize(size);
    await settled(page, 300);
    await cover(page, false);
    await settled(page);
    const { card, told } = await seen(page);
    // The list still holds just the one swipe: bringing card 2 back into place after a turn isn't
    // a move of the reader.
    assert.deepEqual({ card, told }, { card: '2', told: '2' }, `${size.width} wide`);
  }
  await page.setViewportSize(phone);
  await settled(page);
  await dragBy(page, -250);
  await settled(page);
  // One more drag shows that the pager still reports after all the turns, and goes on from page 2.
  assert.equal((await seen(page)).told, '2 3');
});

/** Where the headers and the first text of the body stand. */
const places = (page: Page) =>
  page.evaluate(() => {
    const [small, tabs, row] = ['small', 'tabs', 'row'].map((id) =>
      document.querySelector(`[data-testid=${id}]`)?.getBoundingClientRect(),
    );
    // The upper edge of the tabs stands for the lower edge of the header. Rounding keeps fractions
    // of a pixel out of the comparisons, and an element that isn't there counts as 0.
    return {
      headerBottom: Math.round(tabs?.top ?? 0),
      smallBottom: Math.round(small?.bottom ?? 0),
      tabsBottom: Math.round(tabs?.bottom ?? 0),
      firstRow: Math.round(row?.top ?? 0),
    };
  });

test('the header collapses over every kind of body, comes back, and hides nothing', async () => {
  const page = await openKit({ kit: 'header' });
  const drag = async (target: string, y: number) => {
    // Several tabs may have a body in the page, so only a visible one is dragged.
    await swipe(page.getByTestId(target).filter({ visible: true }).first(), { y }, 100);
    await settled(page, 600);
  };
  for (const tab of ['Página', 'Lista', 'Seções', 'Linha', 'Espera']) {
    await page.getByTestId(`tab-selector-${tab}`).tap();
    await settled(page, 500);
    const collapsed = await places(page);
    // "Página" comes first, before any change of tab. The later tabs follow a round that ended
    // with the header open, and the change itself has to collapse it, to within 1 pixel of the
    // small header.
    if (tab !== 'Página') {
      assert.ok(collapsed.headerBottom <= collapsed.smallBottom + 1, `${tab}: collapsed by the change of tab`);
    }
    assert.ok(collapsed.firstRow >= collapsed.tabsBottom, `${tab}: the first row is in view`);
    // Pulls the header open, because the drags below start from there.
    await drag('small', 600);
    for (const from of ['picture', 'header-button', 'body']) {
      if (tab === 'Espera' && from === 'body') continue; // this body doesn't scroll
      const before = await places(page);
      assert.ok(before.headerBottom > before.smallBottom + 100, `${tab}: expanded before a drag on the ${from}`);
      assert.ok(before.firstRow >= before.tabsBottom, `${tab}: nothing lies under the header`);
      await drag(from, -150);
      const { headerBottom } = await places(page);
      // A drag of 150 has to move the header by more than 80: from 400 it must end above 320. The
      // rest is leeway, as not all of the finger's way need become scrolling.
      assert.ok(headerBottom < before.headerBottom - 80, `${tab}: a drag on the ${from} scrolls`);
      // Opens the header again for the drag on the next part.
      await drag('small', 600);
    }
  }
});

test('the header keeps its place while its size changes, and its buttons and the pull to refresh work', async () => {
  const page = await openKit({ kit: 'header' });
  const changes: [name: string, act: () => Promise<unknown>][] = [
    ['a header that grows', () => ofText(page, 'Crescer').tap()],
    ['doubled letters', () => page.addStyleTag({ content: '[dir=auto] { font-size: 28px !important }' })],
    ['a turn', () => page.setViewportSize(turned)],
    ['a turn back', () => page.setViewportSize(phone)],
  ];
  for (const isCollapsed of [false, true]) {
    if (isCollapsed) await ofText(page, 'Recolher').tap();
    await settled(page, 800);
    // The open header goes through all four changes, the collapsed one only through the turns. The
    // added style stays in the page, so the letters are still doubled in the second round.
    for (const [name, act] of isCollapsed ? changes.slice(2) : changes) {
      await act();
      await settled(page, 400);
      const { headerBottom, smallBottom, tabsBottom, firstRow } = await places(page);
      // One comparison serves both rounds: true is expected when collapsed, false when open.
      assert.equal(headerBottom <= smallBottom + 1, isCollapsed, name);
      assert.ok(firstRow >= tabsBottom, `${name}: the first row is in view`);
    }
    // The button stands twice in the page: the first is tapped while the header is open, the
    // second while it is collapsed.
    await page
      .getByTestId('header-button')
      .nth(isCollapsed ? 1 : 0)
      .tap();
  }
  await swipe(page.getByTestId('small'), { y: 700 }, 300);
  await settled(page, 800);
  await page.getByTestId('body').hover({ position: { x: 100, y: 500 } });
  await page.mouse.wheel(0, -200);
  // Two taps, one from each round, and a single refresh, although both a swipe and a turn of the
  // wheel came before.
  await ofText(page, 'Toques 2, atualizações 1').first().waitFor();
});

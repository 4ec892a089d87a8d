// The texts of a chapter's page as the app draws them, and the same as plain HTML; all boxes, and their cells alone.
import type { ReactNode } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { loadFonts } from '@/common/styles/loadFonts';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { isListCell } from '@/model/chapters/cells';
import { ContentBoxTypes } from '@/model/chapters/contentBoxTypes';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ContentBox } from '@/model/models/ContentBox';
import type { Cell, Paragraph } from '@/model/records/chapter';
import { appReducer } from '@/store/appReducer';
import { PageContext } from '@/ui/cells/PageContext';
import { BoxRenderer } from '@/ui/pages/BoxRenderer';

const nothing = () => {};
const page = {
  onAnchor: nothing,
  onHighlightPress: nothing,
  onHighlightLongPress: nothing,
  onHighlightDoublePress: nothing,
};
const look = { scale: 1, primaryColor: '#112233', secondaryColor: '#445566' };
const style = 'font: 17px/29px DroidSerif; letter-spacing: -0.3px; margin: 0 14px 15px; color: #35373b';

const place = { chapterVersionId: 'v', cardId: 'c', boxId: 'b' };
const highlights = [ChapterHighlight.load({ id: 'h', chapterId: 'c', content: '' })];
const mark = (paragraph: Paragraph) => ({ ...paragraph, highlights });
const markAll = (cell: Cell): Cell => {
  if (isListCell(cell)) {
    return { ...cell, items: cell.items.map(({ paragraphs }) => ({ paragraphs: paragraphs.map(mark) })) };
  }
  return 'paragraphs' in cell ? { ...cell, paragraphs: cell.paragraphs.map(mark) } : cell;
};

/** Ms until the page has its layout. */
function time(draw: (frame: HTMLElement) => () => void) {
  const frame = document.createElement('div');
  frame.style.width = '390px';
  document.body.append(frame);
  const start = performance.now();
  const clear = draw(frame);
  if (!frame.offsetHeight) throw new Error('Nothing was drawn');
  const taken = performance.now() - start;
  clear();
  frame.remove();
  return taken;
}

const inApp = (content: ReactNode) => (frame: HTMLElement) => {
  const root = createRoot(frame);
  flushSync(() => root.render(content));
  return () => flushSync(() => root.unmount());
};

async function compare(sent: object[], html: string[]) {
  await loadFonts();
  const cells = modifyCellsInPlace(sent, place);
  const box = (content: Cell[]) => (
    <PageContext value={page}>
      <BoxRenderer box={ContentBox.load({ id: 'b', type: 'basic', cells: content })} look={look} />
    </PageContext>
  );
  const plain = html.map((text) => `<div style="${style}">${text}</div>`).join('');
  const ways = {
    plain: (frame: HTMLElement) => {
      frame.innerHTML = plain;
      return nothing;
    },
    drawn: inApp(box(cells)),
    marked: inApp(box(cells.map(markAll))),
  };
  return measure(ways);
}

/** Every kind of box, and the same cells in as many boxes without a frame. */
async function compareBoxes(sent: object[]) {
  await loadFonts();
  const cells = modifyCellsInPlace(sent, place);
  const store = createStore(appReducer);
  const drawBoxes = (types: string[]) =>
    inApp(
      <Provider store={store}>
        {types.map((type, index) => (
          <BoxRenderer key={String(index)} box={ContentBox.load({ id: 'b', type, cells })} look={look} />
        ))}
      </Provider>,
    );
  const kinds = Object.values(ContentBoxTypes);
  return measure({ framed: drawBoxes(kinds), bare: drawBoxes(kinds.map(() => 'basic')) });
}

/** The least ms of each way. The ways take turns, since others use the machine, too. */
async function measure<Way extends string>(ways: Record<Way, (frame: HTMLElement) => () => void>) {
  const least = {} as Record<Way, number>;
  for (let round = 0; round < 40; round += 1) {
    for (const way of Object.keys(ways) as Way[]) {
      least[way] = Math.min(least[way] ?? Infinity, time(ways[way]));
      await new Promise((rest) => setTimeout(rest));
    }
  }
  return least;
}

export type TextbookPage = { compare: typeof compare; compareBoxes: typeof compareBoxes };
Object.assign(window, { compare, compareBoxes } satisfies TextbookPage);

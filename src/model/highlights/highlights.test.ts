import { Chapter } from '@/model/models/Chapter';
import { ChapterHighlight, type ChapterHighlightRecord } from '@/model/models/ChapterHighlight';
import type { Paragraph } from '@/model/records/chapter';
import { getActionText, getColorInfo, getHighlightDescription } from './describeHighlight';
import { getHighlightables, getHighlightById, highlightIdsFromBoxes } from './getHighlightables';
import { matchHighlights } from './matchHighlights';
import { isLargeEnoughForSideNotes, sideNoteKeyExtractor } from './sideNotes';

const anchorOf = (cellId: string) => ({ chapterVersionId: 'v', cardId: 'card', boxId: 'box', cellId });
const write = (content: string, cellId?: string): Paragraph => ({
  content,
  highlightAnchor: cellId ? anchorOf(cellId) : undefined,
  highlights: [],
});
const mark = (content: string, cellId?: string, fields: Partial<ChapterHighlightRecord> = {}) =>
  new ChapterHighlight({ chapterId: 'c', content, anchors: cellId ? [anchorOf(cellId)] : [], ...fields });

const count = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => `palavra${from + index}`);
const twelve = count(0, 12).join(' ');
const replace = (places: number) => [...count(20, 20 + places), ...count(places, 12)].join(' ');
const letters = (length: number, changed = 0) => 'x'.repeat(changed) + 'a'.repeat(length - changed);
const picturesIn = (folder: string) =>
  `<p>Junte ${['a', 'b', 'c'].map((name) => `<img src="${folder}static/${name}.png">`).join(' e ')} no copo.</p>`;
const android = 'file:///data/user/0/app/files/contentData/collections/k/chapters/c/';
const iPhone = '/var/mobile/Containers/Data/Application/7F3A-11/Documents/contentData/collections/k/chapters/c/';

describe('a mark finds its paragraph', () => {
  test.each<[what: string, marked: ChapterHighlight, paragraphs: Paragraph[], place: number]>([
    ['in its own cell, not an equal one before it', mark(twelve, 'b'), [write(twelve, 'a'), write(twelve, 'b')], 1],
    ['the first of two equal ones in its cell', mark(twelve, 'a'), [write(twelve, 'a'), write(twelve, 'a')], 0],
    ['anywhere when its cell is gone', mark(twelve, 'gone'), [write(replace(1), 'a'), write(twelve, 'b')], 1],
    [
      'in its cell although a closer one stands elsewhere',
      mark(twelve, 'a'),
      [write(twelve), write(replace(1), 'a')],
      1,
    ],
    ['with a quarter of a short text changed', mark(letters(20)), [write(letters(20, 5))], 0],
    ['not with more', mark(letters(20)), [write(letters(20, 6))], -1],
    ['not in a much longer short text', mark(letters(20)), [write(letters(26))], -1],
    ['with one word in twelve replaced', mark(twelve), [write(replace(1))], 0],
    ['not with two', mark(twelve), [write(replace(2))], -1],
    ['with one blank more', mark(twelve), [write(twelve.replace(' ', '  '))], 0],
    ['not in a long text that only holds it', mark(letters(100)), [write(`${letters(100)} ${letters(25)}`)], -1],
    ['not where nothing is written', mark(''), [write('')], -1],
    ['on an iPhone after Android', mark(picturesIn(android)), [write(twelve), write(picturesIn(iPhone))], 1],
    ['on Android after an iPhone', mark(picturesIn(iPhone)), [write(picturesIn(android))], 0],
    ['that was marked without a device', mark(picturesIn('bundle://')), [write(picturesIn(android))], 0],
    ['not beside other pictures', mark(letters(3)), [write(picturesIn(android))], -1],
  ])('%s', (_, marked, paragraphs, place) => {
    const { matchesByHighlightable, unmatchedHighlights } = matchHighlights(paragraphs, [marked]);
    expect(paragraphs.findIndex((paragraph) => matchesByHighlightable.get(paragraph)?.includes(marked))).toBe(place);
    expect(unmatchedHighlights).toEqual(place < 0 ? [marked] : []);
  });

  it('and one more among 200 is compared alone, also when a note on another changes', () => {
    let reads = 0;
    const paragraphs = count(0, 400).map((word, index) => {
      const content = `${word} ${twelve}`;
      return Object.defineProperty(write(content, `cell ${index}`), 'content', {
        get() {
          reads += 1;
          return content;
        },
      });
    });
    const lost = count(0, 200).map((word) => mark(`${word} que já não está em nenhuma página do capítulo`, 'gone'));
    expect(matchHighlights(paragraphs, lost).unmatchedHighlights).toHaveLength(200);
    reads = 0;
    const next = [...lost.map((one) => new ChapterHighlight({ ...one, comment: 'Rever' })), mark(twelve, 'cell 7')];
    expect(matchHighlights(paragraphs, next).matchesByHighlightable.get(paragraphs[7] as Paragraph)).toHaveLength(1);
    expect(reads).toBe(1);
  });
});

test('paragraphs are read in order, and their highlights found by id', () => {
  const [one, two] = [mark('um', 'a', { id: '7' }), mark('dois', 'a', { id: '9' })];
  const paragraph = (content: string, ...highlights: ChapterHighlight[]) => ({ ...write(content), highlights });
  const chapter = Chapter.load({
    id: 'c',
    versionId: 'v',
    collectionId: 'k',
    title: 'Frações',
    cards: [
      {
        id: 'card',
        boxes: [
          {
            id: 'box',
            type: 'text',
            cells: [
              { id: 'a', type: 'BulletListCell', items: [{ paragraphs: [paragraph('um', one)] }, { paragraphs: [] }] },
              { id: 'b', type: 'DividerCell' },
              { id: 'c', type: 'ExerciseCell' },
              { id: 'd', type: 'PoetryCell', paragraphs: [paragraph('dois', two), paragraph('três')] },
            ],
          },
        ],
      },
    ],
  });
  const boxes = chapter.cards.flatMap((card) => card.boxes);
  expect(getHighlightables(chapter).map(({ content }) => content)).toEqual(['um', 'dois', 'três']);
  expect(highlightIdsFromBoxes(boxes)).toEqual(['7', '9']);
  expect([getHighlightById(boxes, '9'), getHighlightById(boxes, 'x')]).toEqual([two, null]);
  expect(sideNoteKeyExtractor({ highlights: [one, two] })).toBe('7-9');
});

test.each([
  ['comentou um trecho', 'Meu comentário', { comment: 'Rever', hashtags: ['prova'] }],
  ['criou hashtags', 'Minhas hashtags', { comment: '', hashtags: ['prova'] }],
  ['destacou um trecho', 'Meu destaque', {}],
])('"%s" is "%s" of one\'s own', (action, description, fields) => {
  const highlight = mark('um', 'a', fields);
  expect([getActionText(highlight), getHighlightDescription(highlight)]).toEqual([action, description]);
});

test('a highlight of an unknown colour is yellow', () => {
  expect(['blue', 'purple', null].map((color) => getColorInfo({ color }).name)).toEqual(['blue', 'yellow', 'yellow']);
});

test('notes stand beside the page from 1131 points on', () => {
  expect([1130, 1131].map(isLargeEnoughForSideNotes)).toEqual([false, true]);
});

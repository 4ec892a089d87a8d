import { Chapter, type ChapterRecord } from '@/model/models/Chapter';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Cell } from '@/model/records/chapter';
import { buildChapterSections, getTitleFromAdjacentCards } from './cardOutline';
import { buildChapterSectionsV2, chapterSupports2020Features } from './divisionOutline';
import {
  chapterSectionSpecialTypes,
  chapterSectionTypes,
  initialSegmentsChapterSpecialContentTypes,
} from './specialContents';

const makeChapter = (fields: Partial<ChapterRecord>) =>
  new Chapter({ id: 'c1', versionId: 'v1', collectionId: 'k1', title: 'Frações', ...fields });

const heading = (id: string, type: 'H1HeaderCell' | 'H2HeaderCell'): Cell => ({
  id,
  type,
  content: id,
  paragraphs: [],
});
const box = (id: string, cells: Cell[], type = 'basic_v2') => ({ id, type, title: id, cells });
const emptyCards = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `card${index}` }));

describe('the outline by cards', () => {
  const chapter = makeChapter({
    cards: [
      {
        id: 'card0',
        boxes: [
          box('b1', [heading('before', 'H2HeaderCell')]),
          box('b2', [
            heading('main', 'H1HeaderCell'),
            heading('second', 'H1HeaderCell'),
            heading('sub', 'H2HeaderCell'),
          ]),
        ],
      },
      { id: 'card1' },
      { id: 'card2', boxes: [box('b3', [heading('last', 'H1HeaderCell')])] },
    ],
  });

  it('names each card by its first heading', () => {
    const [first, second] = buildChapterSections(chapter, chapterSectionTypes).sections;
    expect(first).toMatchObject({ cardIndex: 0, cardId: 'card0', boxId: 'b2', text: 'main', type: 'H1HeaderCell' });
    expect(first?.subSections.map(({ boxId, text }) => [boxId, text])).toEqual([
      ['b1', 'before'],
      ['b2', 'sub'],
    ]);
    expect(second).toEqual({ cardIndex: 1, cardId: 'card1', boxId: null, text: null, type: null, subSections: [] });
    expect(buildChapterSections(chapter, chapterSectionTypes)).toBe(buildChapterSections(chapter, chapterSectionTypes));
  });

  it.each([
    [0, undefined, 'Sem título'],
    [1, 'main', 'last'],
    [2, 'Sem título', undefined],
  ])('names the neighbours of card %i', (index, previousCardTitle, nextCardTitle) => {
    expect(getTitleFromAdjacentCards(chapter, chapterSectionTypes, index)).toEqual({
      previousCardTitle,
      nextCardTitle,
    });
  });
});

describe('the outline by divisions', () => {
  const getRanges = (starts: number[], cardCount = 10) => {
    const cardDivisions = starts.map((startingIndex) => ({ startingIndex, title: `${startingIndex}` }));
    const chapter = makeChapter({ cards: emptyCards(cardCount), cardDivisions });
    const { sections } = buildChapterSectionsV2(chapter, chapterSectionSpecialTypes);
    return sections.map(({ title, startingIndex, lastIndex, sectionItems }) => {
      expect(sectionItems.map(({ index }) => index)).toEqual(
        Array.from({ length: Math.max(lastIndex - startingIndex + 1, 0) }, (_, offset) => startingIndex + offset),
      );
      return [title, startingIndex, lastIndex];
    });
  };

  it.each([
    [
      'from the start',
      [0, 3, 7],
      10,
      [
        ['0', 0, 2],
        ['3', 3, 6],
        ['7', 7, 9],
      ],
    ],
    [
      'later',
      [2, 5],
      10,
      [
        [null, 0, 1],
        ['2', 2, 4],
        ['5', 5, 9],
      ],
    ],
    ['past the end', [10, 12], 10, [[null, 0, 9]]],
    [
      'at one place',
      [0, 0],
      2,
      [
        ['0', 0, -1],
        ['0', 0, 1],
      ],
    ],
    ['nowhere', [], 0, [[null, 0, -1]]],
  ])('covers divisions that start %s', (_, starts, cardCount, expected) => {
    expect(getRanges(starts, cardCount)).toEqual(expected);
  });

  it('numbers objectives and missions apart, and only those with cards', () => {
    const chapter = makeChapter({
      cards: emptyCards(3),
      cardDivisions: [
        { startingIndex: 9, isLearningExpectation: true },
        { startingIndex: 0, isLearningExpectation: true },
        { startingIndex: 1, isMission: true },
        { startingIndex: 2, isMission: true, isLearningExpectation: true },
      ],
    });
    const { sections } = buildChapterSectionsV2(chapter, chapterSectionSpecialTypes);
    expect(sections.map((section) => [section.learningExpectationNumber, section.missionNumber])).toEqual([
      [1, null],
      [null, 1],
      [2, 2],
    ]);
  });

  it('is there for chapters with a division among their cards', () => {
    const supports = (startingIndex: number) =>
      chapterSupports2020Features(makeChapter({ cards: emptyCards(2), cardDivisions: [{ startingIndex }] }));
    expect([supports(1), supports(2), chapterSupports2020Features(null)]).toEqual([true, false, false]);
  });
});

describe('the special contents of a card', () => {
  const exercise = ExerciseV2.load({
    exerciseId: 'e1',
    thinkingRoutine: 'zoom_in',
    context: [{ id: 'link', type: 'ExternalLinkCell', title: 'Site', url: 'https://exemplo.br' }],
    questions: [{ questionId: 'q1', wording: [{ id: 'pdf', type: 'PDFCell', fileTitle: 'Mapa' }] }],
  });
  const exerciseCell: Cell = { id: 'ec', type: 'ExerciseCell', exercise };
  const chapter = makeChapter({
    cards: [
      {
        id: 'card0',
        type: 'practice',
        title: 'Um',
        boxes: [
          box('extra', [{ id: 'audio', type: 'AudioCell' }, exerciseCell], 'extra_activity'),
          box('plain', [exerciseCell, { id: 'audio', type: 'AudioCell' }]),
        ],
      },
      { id: 'card1' },
    ],
    exclusiveExercises: [{ exerciseId: 'x1' }, { exerciseId: 'x2' }],
  });
  const getItems = (...args: [typeof chapterSectionSpecialTypes, boolean?]) =>
    buildChapterSectionsV2(chapter, ...args).sections.flatMap(({ sectionItems }) => sectionItems);

  it('are listed in reading order, the bonus last', () => {
    const [first, last] = getItems(initialSegmentsChapterSpecialContentTypes);
    expect(first?.secondLevelSectionItems).toEqual([
      { index: 0, title: 'extra', type: 'extra_activity', amountOfExercises: 1, contentId: 'extra' },
      { index: 0, title: 'Zoom-in', type: 'thinking_routine', contentId: 'e1' },
      { index: 0, title: 'Site', type: 'ExternalLinkCell', amountOfExercises: 0, contentId: 'link' },
      { index: 0, title: 'Mapa', type: 'PDFCell', amountOfExercises: 0, contentId: 'pdf' },
      { index: 0, title: '', type: 'AudioCell', amountOfExercises: 0, contentId: 'audio' },
    ]);
    expect(last?.secondLevelSectionItems).toEqual([
      { index: 1, title: '', type: 'bonus_exercise', amountOfExercises: 2 },
    ]);
  });

  it('bring exercise ids only where they are asked for', () => {
    const ids = (items: ReturnType<typeof getItems>) => items.map(({ exerciseIds }) => exerciseIds);
    expect(ids(getItems(chapterSectionSpecialTypes))).toEqual([['e1', 'e1'], undefined]);
    expect(ids(getItems(initialSegmentsChapterSpecialContentTypes))).toEqual([undefined, undefined]);
    expect(ids(getItems(initialSegmentsChapterSpecialContentTypes, true))).toEqual([['e1', 'e1'], []]);
  });
});

/*
 * Checks the page of a chapter, its card and its preview from the reader's side: what each role
 * sees, what presses ask for, where a page scrolls to and when solutions open. `makeBox` and
 * `textCell` build the content, and `read` draws it for a logged-in user in a window of fixed
 * height. Functions that only calculate, such as `getScrollGoal` and `takeCells`, are called
 * directly with tables of numbers. Tests that switch to fake timers switch back themselves,
 * because the tests after them run with the same globals.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Vibration } from 'react-native';
import { Provider } from 'react-redux';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import * as touches from '@/kit/html/highlightTouches';
import { makeExercise } from '@/model/activities/fixtures';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { defaultRestrictions } from '@/model/chapters/contentRestrictions';
import { rankHashtags } from '@/model/highlights/rankHashtags';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { ContentBox, type ContentBoxRecord } from '@/model/models/ContentBox';
import { ContentCard } from '@/model/models/ContentCard';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { Question } from '@/model/models/Question';
import type { TextCell } from '@/model/records/chapter';
import type { Role } from '@/model/records/people';
import { createTestStore, makeUser } from '@/store/fixtures';
import { ChapterExerciseContextProvider } from '../exercises/useChapterExercises';
import { ChapterLecturePreview, findMostHelpful } from './ChapterLecturePreview';
import { getScrollGoal } from './getScrollGoal';
import { LectureCard } from './LectureCard';
import { takeCells } from './LectureCardPreview';
import { LectureContent, type LectureContentProps } from './LectureContent';

const place = { chapterVersionId: 'v', cardId: 'c', boxId: 'b' };
/**
 * A cell gets its index as its id unless it brings its own. `fields` can change the type of the
 * box but not its cells, which are set after the spread.
 */
const makeBox = (cells: object[], fields: Partial<ContentBoxRecord> = {}) =>
  ContentBox.load({
    id: 'b',
    type: 'basic',
    ...fields,
    cells: modifyCellsInPlace(
      cells.map((cell, index) => ({ id: `${index}`, ...cell })),
      place,
    ),
  });
/**
 * Each text gets its own `<p>` and so becomes a paragraph of its own, which can be marked and
 * pressed separately.
 */
const textCell = (...texts: string[]) => ({
  type: 'TextCell',
  content: texts.map((text) => `<p>${text}</p>`).join(''),
});

interface Reading extends LectureContentProps {
  role?: Role;
  windowWidth?: number;
}

function read({ role = 'student', windowWidth = 390, ...props }: Reading) {
  const store = createTestStore();
  // The user logs in before the first draw, so that it already follows the role. The membership id
  // `eu` is what makes a highlight written by `eu` the reader's own.
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ roles: [role], membershipId: 'eu' }) });
  const draw = (next: LectureContentProps) => (
    <Provider store={store as never}>
      <OrientationContext value={{ orientation: 'PORTRAIT', windowWidth, windowHeight: 800 }}>
        <LectureContent {...next} />
      </OrientationContext>
    </Provider>
  );
  render(draw(props));
  // Draws again with the same store and window, so that only the props differ between two draws.
  return { rerender: (next: LectureContentProps) => screen.rerender(draw(next)) };
}

/**
 * Marks the first paragraph, "um", with one highlight per author; "dois" stays unmarked. The ids
 * follow the order of the authors: `h0`, `h1` and so on.
 */
const markedBy = (...authors: (string | null)[]) => {
  const box = makeBox([textCell('um', 'dois')]);
  const [cell] = box.cells as TextCell[];
  const highlights = authors.map((authorId, index) =>
    ChapterHighlight.load({ id: `h${index}`, chapterId: 'c', content: 'um', authorId }),
  );
  // The box was made just above and has not been drawn yet, so its cell can still be changed in
  // place.
  if (cell?.paragraphs[0]) cell.paragraphs[0] = { ...cell.paragraphs[0], highlights };
  return box;
};

// An author of null and the reader's own id both count as the reader. A single highlight of one's
// own opens for editing, while a teacher's, or two together, open the list. A long press creates a
// highlight unless one of those present is the reader's own.
test.each([
  ['nobody', [], undefined, 'create'],
  ['its reader', [null], 'edit', undefined],
  ['its reader, on another device', ['eu'], 'edit', undefined],
  ['a teacher', ['lia'], 'list', 'create'],
  ['a teacher and its reader', ['lia', 'eu'], 'list', undefined],
])('a paragraph that was marked by %s answers to a press and to a long one', (_, authors, pressed, held) => {
  const told: string[] = [];
  const vibrate = jest.spyOn(Vibration, 'vibrate').mockReturnValue();
  read({
    boxes: [markedBy(...authors)],
    onCreateHighlightRequested: () => told.push('create'),
    onEditHighlightRequested: () => told.push('edit'),
    onEditHighlightsRequested: () => told.push('list'),
  });
  fireEvent.press(screen.getByText('um'));
  // `splice(0)` empties the list while reading it, so the check after the long press sees that
  // press alone.
  expect(told.splice(0)).toEqual([pressed].filter(Boolean));
  fireEvent(screen.getByText('um'), 'longPress');
  expect(told).toEqual([held].filter(Boolean));
  // The device vibrates only when a highlight is really created, not when the long press is
  // ignored.
  expect(vibrate).toHaveBeenCalledTimes(held ? 1 : 0);
  vibrate.mockRestore();
});

test('a new mark on a long page draws one text anew, and scrolling none', () => {
  // These are 250 texts, named by the index of the cell and the position in it: `20.4` is the
  // fourth paragraph of the cell with index 20.
  const box = makeBox(Array.from({ length: 50 }, (_, cell) => textCell(...[1, 2, 3, 4, 5].map((n) => `${cell}.${n}`))));
  const { rerender } = read({ boxes: [box], onCreateHighlightRequested: jest.fn() });
  const cells = [...box.cells] as TextCell[];
  const cell = cells[20] as TextCell;
  const highlight = ChapterHighlight.load({ id: 'new', chapterId: 'c', content: '' });
  // Only the paragraph at index 3 becomes a new object. Its neighbours are passed on as they are,
  // so a redraw of them would be wasted.
  const paragraphs = cell.paragraphs.map((one, index) => (index === 3 ? { ...one, highlights: [highlight] } : one));
  cells[20] = { ...cell, paragraphs };
  // The spy starts after the first draw, so it records only texts that are drawn anew. Both draws
  // below also bring a new handler function, which must not redraw the paragraphs.
  const drawn = jest.spyOn(touches, 'getHighlightTouches');
  rerender({ boxes: [ContentBox.load({ ...box, cells })], onCreateHighlightRequested: jest.fn() });
  const onScroll = jest.fn();
  rerender({ boxes: [ContentBox.load({ ...box, cells })], onCreateHighlightRequested: jest.fn(), onScroll });
  const [layoutMeasurement, contentSize] = [800, 90_000].map((height) => ({ width: 390, height }));
  const nativeEvent = { contentOffset: { x: 0, y: 900 }, contentSize, layoutMeasurement };
  // The event climbs from the text to the scroll view around it, which holds the handler.
  fireEvent.scroll(screen.getByText('0.1'), { nativeEvent });
  expect(onScroll).toHaveBeenCalled();
  // One call in total, over two draws and a scroll.
  expect(drawn.mock.calls.map(([text]) => text)).toEqual(['<p>20.4</p>']);
});

test.each([
  ['student', ['Chove.']],
  ['teacher', ['Chove.', 'Abra a janela.', 'Mais uma']],
  ['coordinator', ['Chove.', 'Abra a janela.', 'Mais uma']],
] as const)('a %s sees what the page holds for them', (role, expected) => {
  // The tip is one cell in an ordinary box, the extra activity a whole box, so both ways of
  // holding content back are covered. The empty box checks that a page can be drawn with one.
  const boxes = [
    makeBox([textCell('Chove.'), { type: 'TeacherTipCell', content: '<p>Abra a janela.</p>' }]),
    makeBox([textCell('Mais uma')], { type: 'extra_activity' }),
    makeBox([]),
  ];
  read({ boxes, role });
  const texts = ['Chove.', 'Abra a janela.', 'Mais uma'].filter((text) => screen.queryByText(text));
  expect(texts).toEqual(expected);
});

// The heading of a practice page needs both questions and a title. If one is missing, the page
// begins with no heading at all; it does not fall back to the plain title.
test.each([
  ['practice', 3, 'Frações', ['Pratique:']],
  ['practice', 0, 'Frações', []],
  ['practice', 3, '', []],
  [null, 3, 'Frações', ['card-title']],
  [null, 0, null, []],
])(
  'a page of type %s with %s questions, titled "%s", begins with %j',
  (cardType, numberOfQuestions, cardTitle, begin) => {
    read({ boxes: [makeBox([textCell('Chove.')])], cardType, numberOfQuestions, cardTitle });
    const found = [screen.queryByText('Pratique:') && 'Pratique:', screen.queryByTestId('card-title') && 'card-title'];
    expect(found.filter(Boolean)).toEqual(begin);
  },
);

test('a highlight to edit opens with its page', () => {
  // The clock has to be fake before the page is drawn, so that timers started by the drawing can
  // be run to their end below.
  jest.useFakeTimers();
  const onEditHighlightRequested = jest.fn();
  const boxes = [markedBy(null)];
  read({ boxes, initiallySelectedHighlightId: 'h0', editInitiallySelectedHighlight: true, onEditHighlightRequested });
  act(() => jest.runAllTimers());
  // Comparing the whole list of calls also shows that editing is requested once, and not again by
  // a timer.
  expect(onEditHighlightRequested.mock.calls).toEqual([[expect.objectContaining({ id: 'h0' })]]);
  jest.useRealTimers();
});

/**
 * Places are measured from the top of the window: on a page scrolled by 500, a target 700 points
 * into it stands at 200. The furthest scroll position is 3000 - 800 = 2200.
 */
const page = { windowHeight: 800, seen: { top: 0, bottom: 800 } };
/** A page 3,000 points high, scrolled down by `scrolled`. The part to show begins `top` points into the page. */
const at = (scrolled: number, top: number) => ({
  ...page,
  all: { top: -scrolled, bottom: 3000 - scrolled },
  found: { top: top - scrolled, bottom: top + 100 - scrolled },
});

// With the default margin of 60, a target at 1000 gives 940. In the middle, half of the free 800 -
// 100 - 60 goes above it: 940 - 320 = 620. Scrolled by 500, a target at 530 stands at 30, within
// the 50 points a header may cover, so the page moves to 470. For a target at 55 the goal would be
// -5: a page that shows it stays, and any other goes to 0.
test.each([
  ['further down', at(0, 1000), {}, 940],
  ['near the end', at(0, 2800), {}, 2200],
  ['near the end, below what will cover the rest', at(0, 2800), { anchoringMode: 'top' }, 2740],
  ['in the middle', at(0, 1000), { anchoringMode: 'center' }, 620],
  ['in sight already', at(500, 700), { onlyIfOutOfScreen: true }, null],
  ['behind the header', at(500, 530), { onlyIfOutOfScreen: true }, 470],
  ['at the top of the page, which is in view', at(0, 55), {}, null],
  ['at the top of the page, far above', at(2000, 30), {}, 0],
] as const)('a page goes to a target %s', (_, places, options, y) => {
  expect(getScrollGoal(places, options)).toBe(y);
});

// The limit of 5 counts cells across all boxes. Three from the first box leave room for two of the
// second's four, and the third box is dropped rather than kept empty.
test.each([
  [
    [3, 4, 2],
    [3, 2],
  ],
  [[7], [5]],
  [
    [1, 1],
    [1, 1],
  ],
])('of boxes with %j cells a preview draws %j', (counts, taken) => {
  const boxes = counts.map((count) => makeBox(Array.from({ length: count }, () => textCell('um'))));
  expect(takeCells(boxes, 5).map(({ cells }) => cells.length)).toEqual(taken);
});

describe('the strip of pages', () => {
  const cards = Array.from({ length: 12 }, (_, index) =>
    ContentCard.load({ id: `p${index}`, title: `Título ${index}`, boxes: [makeBox([textCell(`texto ${index}`)])] }),
  );
  const look = {
    cards,
    primaryColor: '#112233',
    secondaryColor: '#445566',
    shouldRestrictBox: defaultRestrictions.box,
    shouldRestrictCell: defaultRestrictions.cell,
  };

  it('draws the pages near the view alone, each as one button', () => {
    const onCardPress = jest.fn();
    render(<ChapterLecturePreview {...look} onCardPress={onCardPress} />);
    expect(cards.filter((_, index) => screen.queryByText(`texto ${index}`))).toHaveLength(2);
    jest.useFakeTimers();
    // The labels count from 01, so page 02 is `cards[1]`.
    fireEvent.press(screen.getByLabelText(/^Página 02/));
    act(() => jest.runAllTimers());
    jest.useRealTimers();
    expect(onCardPress.mock.calls).toEqual([[cards[1]]]);
  });

  // Unlike the open page, the preview gives a practice page without a title a heading of its own.
  it.each([
    [{ type: 'practice', title: 'Frações' }, 'Pratique: Frações'],
    [{ type: 'practice' }, 'Para praticar'],
    [{}, null],
  ])('titles the page %j "%s"', (fields, title) => {
    const card = ContentCard.load({ id: 'p', boxes: [makeBox([textCell('Chove.')])], ...fields });
    render(<ChapterLecturePreview {...look} cards={[card]} onCardPress={jest.fn()} />);
    const shown = screen.queryByTestId('card-title');
    if (title) expect(shown).toHaveTextContent(title);
    else expect(shown).toBeNull();
  });

  // Of two pages with equal votes, the earlier one in the strip wins, so `p2` comes before `p5`.
  // Zero votes count as none. When the most votes belong to an id that is not among the cards, the
  // strip opens at its first page, although `p5` has votes too.
  it.each([
    [{ p5: 3, p2: 3, p7: 1 }, 2],
    [{ p5: 0 }, 0],
    [{ gone: 4, p5: 3 }, 0],
    [{}, 0],
  ])('with the votes %j it opens at page %s', (counts, index) => {
    expect(findMostHelpful(cards, counts)).toBe(index);
  });

  it('names the marks of a page by what matters most', () => {
    const hashtags = [['prova', 'naoentendi'], ['prova'], ['superimportante']];
    // "prova" occurs twice and still comes last: the rank of a label decides, not how often it is
    // used, and each label is named once.
    expect(rankHashtags(hashtags.map((labels) => ({ hashtags: labels })))).toEqual([
      'superimportante',
      'naoentendi',
      'prova',
    ]);
  });
});

test.each([
  ['a worked solution', { solution: [{ id: 's', type: 'TextCell', content: '<p>Evaporou.</p>' }] }, true],
  ['no solution', { solution: [] }, false],
])('a page whose exercise has %s offers a switch accordingly', (_, question, isOffered) => {
  const exercise = ExerciseV2.load({
    id: 'e',
    exerciseId: 'e',
    context: [],
    questions: [{ questionId: 'q', type: 'Essay', wording: [], ...question }],
  } as never);
  const box = ContentBox.load({ id: 'b', type: 'basic', cells: [{ id: '1', type: 'ExerciseCell', exercise }] });
  const onShowSolutionToggle = jest.fn();
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser() });
  render(
    <Provider store={store as never}>
      <LectureCard
        card={ContentCard.load({ id: 'p', boxes: [box] })}
        isLastCard
        subject={{ color: '#112233' }}
        canShowSolutions
        onShowSolutionToggle={onShowSolutionToggle}
      />
    </Provider>,
  );
  const label = screen.queryByText('MOSTRAR RESOLUÇÃO');
  expect(!!label).toBe(isOffered);
  if (!isOffered) return;
  fireEvent(screen.getByLabelText('MOSTRAR RESOLUÇÃO'), 'valueChange', true);
  // The handler receives the id of the page, not the new value of the switch.
  expect(onShowSolutionToggle.mock.calls).toEqual([['p']]);
});

test.each(['it_is_your_turn', 'basic'])(
  'in an older chapter the switch of the page opens the solutions of a box "%s", which come later',
  (type) => {
    const exercise = makeExercise('e', 'Essay');
    const box = ContentBox.load({ id: 'b', type, cells: [{ id: '1', type: 'ExerciseCell', exercise }] });
    // The solution goes into copies of the questions, while the box keeps the exercise as it was
    // made. The page therefore has to bring the two together by the exercise's id, `e`.
    const solved = { solution: modifyCellsInPlace([{ id: 's', type: 'TextCell', content: '<p>Evaporou.</p>' }]) };
    const questions = exercise.questions.map((question) => Question.load({ ...question, ...solved }));
    const place = { chapterId: 'c', collectionId: 'livro' };
    const store = createTestStore();
    store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ roles: ['teacher'] }) });
    store.dispatch({
      type: 'CHAPTER_PREVIEW_EXERCISE_SOLUTIONS_RECEIVED',
      ...place,
      exerciseSolutionById: { e: { id: 'e', questions } },
    });
    // The set of opened questions stays empty, so `showSolutions` is all that differs between the
    // two draws.
    const draw = (showSolutions: boolean) => (
      <Provider store={store as never}>
        <ChapterExerciseContextProvider
          {...place}
          canAnswerExercise={false}
          has2020Features={false}
          cardExercises={[exercise]}
          questionIdsDisplayingSolutions={new Set()}
          onQuestionSolutionDisplayToggle={jest.fn()}
          showCheckSolutionButton={() => () => true}
          getSolutionInfoText={() => null}
        >
          <LectureCard
            card={ContentCard.load({ id: 'p', boxes: [box] })}
            isLastCard
            subject={{ color: '#112233' }}
            canShowSolutions
            onShowSolutionToggle={jest.fn()}
            showSolutions={showSolutions}
          />
        </ChapterExerciseContextProvider>
      </Provider>
    );
    render(draw(false));
    // The switch has to be offered while the solution is still hidden, or nobody could open it.
    expect([screen.queryByText('MOSTRAR RESOLUÇÃO'), screen.queryByText('Evaporou.')]).toEqual([
      expect.anything(),
      null,
    ]);
    screen.rerender(draw(true));
    expect(screen.getByText('Evaporou.')).toBeTruthy();
    // The page's switch closes the solution, which needs no button of its own.
    expect(screen.queryByText(/OCULTAR/)).toBeNull();
  },
);

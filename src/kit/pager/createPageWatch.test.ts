import { createPageWatch } from './createPageWatch';

type Watch = ReturnType<typeof createPageWatch>;
type Act = (watch: Watch, rest: (page: number) => void) => void;

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Moves as Android and iOS report them. The pager begins on page 2. */
const moves: [name: string, reported: number[], page: number, Act][] = [
  ['a swipe whose end Android tells twice', [3], 3, (watch, rest) => [watch.hold(), rest(3), rest(3)]],
  ['a short drag', [2], 2, (watch, rest) => [watch.hold(), rest(2)]],
  ['an arrow key', [3], 3, (_, rest) => rest(3)],
  ['a jump', [], 9, (watch, rest) => [watch.jump(9), rest(9), rest(9)]],
  ['a jump that replaces another', [], 5, (watch, rest) => [watch.jump(9), watch.jump(5), rest(2), rest(5)]],
  ['a drag during a jump', [6], 6, (watch, rest) => [watch.jump(9), watch.hold(), rest(6)]],
  ['a key during a jump', [8], 8, (watch, rest) => [watch.jump(9), rest(8), jest.advanceTimersByTime(2000)]],
  ['a pager that closes during a jump', [], 9, (watch, rest) => [watch.jump(9), rest(8), watch.stop()]],
];

it.each(moves)('reports only the reader: %s', (_, reported, page, act) => {
  const watch = createPageWatch(2);
  const told: number[] = [];
  act(watch, (reached) => watch.settle(reached, (at) => told.push(at)));
  jest.advanceTimersByTime(2000);
  expect({ told, page: watch.page() }).toEqual({ told: reported, page });
});

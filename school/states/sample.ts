import { exercisesById, readBooks, readSkills } from '../content/books';
import type { School } from '../http';
import { createSampleState } from '../state/sampleState';

/** Somebody who meets a state of a screen, and the thing on it. */
export type Place = { who: string; where: string };
/** States by the name that a person would give them, each with all who meet it. */
export type States = Record<string, (school: School) => Place[]>;

/** The sample as it stands at a moment, without its services. */
export const openSample = (now: Date): School => {
  const books = readBooks();
  const { state } = createSampleState(now, books);
  return { state, books, skills: readSkills(), exercises: exercisesById(books), now: () => now };
};

export const usernameOf = ({ state }: School, memberId: string): string => {
  const membership = state.memberships.find((one) => one.id === memberId);
  return state.users.find((one) => one.id === membership?.user_id)?.username ?? 'quem saiu';
};

export const chapterName = ({ books }: School, id: string) =>
  books.flatMap((book) => book.chapters).find(({ chapter }) => chapter.id === id)?.chapter.display_name ?? id;

/** States that differ by a rule over things of one kind. */
export const statesOf = <T>(
  listThings: (school: School) => (T & Place)[],
  rules: Record<string, (thing: T & Place) => boolean>,
): States => {
  const listOnce = new WeakMap<School, (T & Place)[]>();
  const list = (school: School) => {
    const things = listOnce.get(school) ?? listThings(school);
    listOnce.set(school, things);
    return things;
  };
  return Object.fromEntries(Object.entries(rules).map(([name, rule]) => [name, (school) => list(school).filter(rule)]));
};

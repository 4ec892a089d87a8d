/*
 * Runs the readers in the order of their dependencies and joins their results into one state.
 * People come first, then the calendar, and the rest draw on both. The same `now` is passed to
 * each reader, so all relative dates agree.
 */
import { type Book, exercisesById } from '../content/books';
import { readActivities } from './activities';
import { readCalendar } from './calendar';
import { readClassLife } from './classLife';
import { readInvites } from './invites';
import { readPeople } from './people';
import type { State } from './state';
import { readStudyPlans } from './studyPlans';

/** The sample school as it stands on the day of the start. */
export const createSampleState = (now: Date, books: Book[]) => {
  const people = readPeople(now);
  const calendar = readCalendar(now, people, books);
  const { invites, codes } = readInvites(now, people, calendar);
  const state: State = {
    organizations: [...people.organizations.values()],
    tags: people.tags,
    users: people.users,
    memberships: people.memberships,
    formerMembers: [...people.formerMembers.values()],
    invites,
    studentGroups: [...people.classes.values()],
    subjects: calendar.subjects,
    syllabi: [...calendar.syllabi.values()],
    intervals: calendar.intervals,
    ...readActivities(now, people, calendar, books),
    ...readClassLife(now, people, calendar, books),
    studyPlans: [],
    seenTips: {},
    files: {},
  };
  // Study plans are read last because their reader takes the state itself; the empty list above
  // only completes the type until then.
  state.studyPlans = readStudyPlans(
    { state, books, skills: [], exercises: exercisesById(books), now: () => now },
    people,
  );
  // Accounts, examples and codes are returned beside the state, so they are not written to a file
  // with it.
  return { state, accounts: people.printed, examples: people.examples, codes };
};

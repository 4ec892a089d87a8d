import { differenceWith, isEmptyObject, mapValues, omit, unionWith } from 'es-toolkit';
import { changeEntry, filterEntries } from '@/common/changes';
import { isWaiting as isWaitingActivity } from '../activities/homeworks';
import { isSameAnswer, isWaiting } from '../answers/chapterAnswers';
import { isSameFeedback } from '../feedback/feedbackSlices';
import { joinHighlights, keepUnsentHighlights } from '../highlights/highlightSlices';
import type { RootState } from '../rootReducer';
import { cutOff } from '../writes/writes';

type Name =
  | 'chapterAnswers'
  | 'chapterHighlightsResourceBySyllabusInterval'
  | 'homeworkFeedbacks'
  | 'homeworks'
  | 'openForms'
  | 'openSchedules'
  | 'photoUploads'
  | 'unsentComments'
  | 'writes';

type Unsent = { [N in Name]?: RootState[N] };

/** What people had not sent when a session ended, and their answers to chapters. It waits for their next session. */
export type SetAside = Record<string, Unsent>;

/** Answers that the school has already are kept only for the last people who signed out: more would fill a tablet. */
const remembered = 5;

interface Rule<Slice> {
  /** What exists on this device alone, or is needed to send it. */
  pick(slice: Slice): Slice;
  /** Gives back what was set aside. What is present already is newer, and stays. */
  join(present: Slice, setAside: Slice): Slice;
}

const joinRecords = <T>(present: Record<string, T>, setAside: Record<string, T>) => ({ ...setAside, ...present });

const rules: { [N in Name]: Rule<RootState[N]> } = {
  chapterAnswers: {
    // Also answers that the school holds: a chapter fetches them only once it is opened, and can't do so offline.
    pick: (answers) => answers,
    join: (present, setAside) => [...present, ...differenceWith(setAside, present, isSameAnswer)],
  },
  chapterHighlightsResourceBySyllabusInterval: { pick: keepUnsentHighlights, join: joinHighlights },
  homeworkFeedbacks: {
    pick: (byActivity) =>
      filterEntries(
        mapValues(byActivity, (feedbacks) => feedbacks.filter(({ needsSync }) => needsSync)),
        ({ length }) => length > 0,
      ),
    join: (present, setAside) =>
      Object.entries(setAside).reduce(
        (joined, [id, feedbacks]) => changeEntry(joined, id, (held = []) => unionWith(held, feedbacks, isSameFeedback)),
        present,
      ),
  },
  homeworks: { pick: (activities) => filterEntries(activities, isWaitingActivity), join: joinRecords },
  openForms: { pick: (forms) => forms, join: joinRecords },
  openSchedules: { pick: (schedules) => schedules, join: joinRecords },
  photoUploads: {
    pick: (uploads) => filterEntries(uploads, ({ remoteURI }) => Boolean(remoteURI)),
    join: joinRecords,
  },
  unsentComments: { pick: (comments) => comments, join: joinRecords },
  writes: { pick: cutOff, join: joinRecords },
};

export const unsentSlices = Object.keys(rules) as Name[];

type Slices = Partial<RootState>;

/** Takes unsent work out of the state, and puts it aside under its owner. */
export function setAside(state: Slices, owner: string): Slices {
  const unsent: Unsent = {};
  const take = <N extends Name>(name: N) => {
    const slice = state[name] as RootState[N] | undefined;
    const picked = slice && rules[name].pick(slice);
    if (picked && Object.keys(picked).length > 0) Object.assign(unsent, { [name]: picked });
  };
  unsentSlices.forEach(take);
  const left = omit(state, unsentSlices);
  if (isEmptyObject(unsent)) return left;
  const before = state.setAside ?? {};
  // If the app was killed while it saved a sign-out, a part of the work may lie under this owner already.
  const people: SetAside = { ...omit(before, [owner]), [owner]: { ...before[owner], ...unsent } };
  // People lie in the order in which they left: objects only sort keys that are short numbers, which ids are not.
  const longGone = Object.keys(people).slice(0, -remembered);
  const kept = mapValues(people, (one, id) => (longGone.includes(id) ? withoutFinished(one) : one));
  return { ...left, setAside: filterEntries(kept, (one) => !isEmptyObject(one)) };
}

function withoutFinished({ chapterAnswers = [], ...others }: Unsent): Unsent {
  const waiting = chapterAnswers.filter(isWaiting);
  return waiting.length > 0 ? { ...others, chapterAnswers: waiting } : others;
}

/** Gives a person back what was set aside for them. */
export function giveBack(state: RootState): RootState {
  const { membershipId } = state.user;
  const unsent = membershipId ? state.setAside[membershipId] : undefined;
  if (!membershipId || !unsent) return state;
  const next = { ...state, setAside: omit(state.setAside, [membershipId]) };
  const join = <N extends Name>(name: N) => {
    const slice = unsent[name] as RootState[N] | undefined;
    if (slice) next[name] = rules[name].join(state[name], slice);
  };
  unsentSlices.forEach(join);
  return next;
}

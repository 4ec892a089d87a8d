import { isEqual, mapValues } from 'es-toolkit';
import { filterEntries } from '@/common/changes';
import { createRequestQueue } from '@/data/network/requestQueue';
import type { ActivityAnswers } from '@/model/activities/studentDelivery';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import { findAnswer } from '../answers/activityAnswers';
import { putAnswers } from '../answers/answerTree';
import type { AppState } from '../appReducer';
import type { PathSaver } from './PathSaver';

type Slices = Pick<AppState, 'answers' | 'localActivityAnswers'>;

/** As many answers as the small entry takes. */
const mostLatest = 8;

/**
 * By the end of a year the answers are megabytes, too much for each letter. So they wait until their writer pauses, and
 * a small entry keeps what is newer. At the start it is laid over them.
 */
export class AnswerSaver {
  private state?: Slices;
  private readonly queue = createRequestQueue();

  constructor(
    private readonly whole: { answers: PathSaver; localActivityAnswers: PathSaver },
    private readonly latest: PathSaver,
  ) {}

  private get held() {
    return this.latest.latest as ActivityAnswer[];
  }

  layOver({ answers, localActivityAnswers, user }: AppState): Slices {
    const own = this.held.filter(({ memberId }) => memberId === user.membershipId);
    return {
      answers: putAnswers(answers, own, () => false),
      localActivityAnswers: putAnswers(localActivityAnswers, this.held, () => false),
    };
  }

  /** Gives whether there is anything new. */
  take(state: Slices): boolean {
    const { answers, localActivityAnswers } = this.state ?? {};
    this.state = state;
    return answers !== state.answers || localActivityAnswers !== state.localActivityAnswers;
  }

  /** Gives whether all is saved that can be. */
  save(isPause: boolean): Promise<boolean> {
    return this.queue(async () => {
      const { state } = this;
      if (!state) return true;
      const savers = Object.values(this.whole);
      const { isShort, changed } = this.compare(state);
      // Whatever lies over the whole must never be older.
      const held = putAnswers({}, this.held, () => false);
      const due = isShort ? changed : changed.filter((answer) => findAnswer(held, answer));
      if (!(await this.saveLatest(due))) return false;
      if (isShort && !isPause) return true;
      for (const saver of savers) saver.take(state);
      const outcomes = await Promise.all(savers.map((saver) => saver.save()));
      return !outcomes.includes(false) && this.saveLatest([]);
    });
  }

  /** What the whole on the device lacks, and whether the small entry can stand for it. */
  private compare(state: Slices) {
    const saved = mapValues(this.whole, (saver) => (saver.saved ?? {}) as ActivityAnswers);
    const changed = listAnswers(findChanged(saved.localActivityAnswers, state.localActivityAnswers));
    const known = putAnswers({}, changed, () => false);
    const isShort =
      changed.length <= mostLatest &&
      !hasLost(saved.localActivityAnswers, state.localActivityAnswers) &&
      !hasLost(saved.answers, state.answers) &&
      listAnswers(findChanged(saved.answers, state.answers)).every((answer) => findAnswer(known, answer));
    return { isShort, changed };
  }

  private saveLatest(answers: ActivityAnswer[]): Promise<boolean> {
    if (!isEqual(answers, this.held)) this.latest.take({ latestAnswers: answers });
    return this.latest.save();
  }
}

const listAnswers = (tree: ActivityAnswers) =>
  Object.values(tree).flatMap((members) =>
    Object.values(members).flatMap((exercises) => Object.values(exercises).flat()),
  );

/** The state never changes in place: what is the same object needs no second look. */
const changedIn =
  <T>(look: (before: T | undefined, now: T) => T) =>
  (before: Record<string, T> = {}, now: Record<string, T>): Record<string, T> =>
    mapValues(
      filterEntries(now, (part, key) => part !== before[key]),
      (part, key) => look(before[key], part),
    );

const findChanged = changedIn(
  changedIn(changedIn((before: ActivityAnswer[] = [], now) => now.filter((answer) => !before.includes(answer)))),
);

const lostIn =
  <T>(look: (before: T, now: T) => boolean) =>
  (before: Record<string, T>, now: Record<string, T>): boolean =>
    before !== now &&
    Object.entries(before).some(([key, part]) => {
      const left = now[key];
      return left === undefined || look(part, left);
    });

const hasLost = lostIn(lostIn(lostIn((before: ActivityAnswer[], now) => now.length < before.length)));

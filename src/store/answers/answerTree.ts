import { groupBy, isEqual, mapValues } from 'es-toolkit';
import { changeEntry } from '@/common/changes';
import { areObjectsShallowEqual } from '@/common/utils';
import type { ActivityAnswers } from '@/model/activities/studentDelivery';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';

/** Gives the old object if both hold the same. Every keystroke passes here, and screens redraw for new objects. */
export const unlessSame = <T extends object>(before: T, after: T): T =>
  areObjectsShallowEqual(before, after) ? before : after;

const mapRecord = <T extends object>(record: Record<string, T>, change: (value: T) => T) =>
  unlessSame(record, mapValues(record, change));

type Exercises = ActivityAnswers[string][string];

export const mapExercises = (exercises: Exercises, change: (answer: ActivityAnswer) => ActivityAnswer): Exercises =>
  mapRecord(exercises, (answers) => unlessSame(answers, answers.map(change)));

export const mapAnswers = (state: ActivityAnswers, change: (answer: ActivityAnswer) => ActivityAnswer) =>
  mapRecord(state, (members) => mapRecord(members, (exercises) => mapExercises(exercises, change)));

interface Question {
  questionId?: string | null;
}

export const isSameQuestion = (one: Question, other: Question) =>
  (one.questionId || null) === (other.questionId || null);

/** Puts answers into the state. If it already has one to the same question, `choose` says what is kept. */
export function putAnswers(
  state: ActivityAnswers,
  answers: ActivityAnswer[],
  choose: (held: ActivityAnswer, answer: ActivityAnswer) => ActivityAnswer,
): ActivityAnswers {
  const putOne = (list: ActivityAnswer[], answer: ActivityAnswer) => {
    const held = list.find((other) => isSameQuestion(other, answer));
    if (!held) return [...list, answer];
    const chosen = choose(held, answer);
    return isEqual(held, chosen) ? list : list.map((other) => (other === held ? chosen : other));
  };
  return putInto(state, answers, 'activityId', (members = {}, ofActivity) =>
    putInto(members, ofActivity, 'memberId', (exercises = {}, ofMember) =>
      putInto(exercises, ofMember, 'exerciseId', (list = [], ofExercise) => ofExercise.reduce(putOne, list)),
    ),
  );
}

export function removeAnswer(
  state: ActivityAnswers,
  {
    activityId,
    memberId,
    exerciseId,
    questionId,
  }: Pick<ActivityAnswer, 'activityId' | 'memberId' | 'exerciseId'> & Question,
): ActivityAnswers {
  const unlessEmpty = <T extends object>(value: T) => (Object.keys(value).length > 0 ? value : undefined);
  return changeEntry(state, activityId, (members = {}) =>
    unlessEmpty(
      changeEntry(members, memberId, (exercises = {}) =>
        unlessEmpty(
          changeEntry(exercises, exerciseId, (list = []) =>
            unlessEmpty(list.filter((other) => !isSameQuestion(other, { questionId }))),
          ),
        ),
      ),
    ),
  );
}

function putInto<T extends object>(
  record: Record<string, T>,
  answers: ActivityAnswer[],
  key: 'activityId' | 'memberId' | 'exerciseId',
  put: (entry: T | undefined, answers: ActivityAnswer[]) => T,
): Record<string, T> {
  const changed = mapValues(
    groupBy(answers, (answer) => answer[key]),
    (group, id) => put(record[id], group),
  );
  return unlessSame(record, { ...record, ...changed });
}

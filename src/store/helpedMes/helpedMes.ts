import { groupBy, mapValues, unionBy } from 'es-toolkit';
import { changeEntry } from '@/common/changes';
import type { HelpedMe } from '@/model/records/answer';
import type { AppAction } from '../actionTable';

/** The marks with which students say that a card has helped them, keyed by activity, exercise and card. */
export type HelpedMes = Record<string, Record<string, Record<string, HelpedMe[]>>>;

export function helpedMes(state: HelpedMes = {}, action: AppAction): HelpedMes {
  switch (action.type) {
    case 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS':
      return {
        ...state,
        [action.homeworkId]: mapValues(groupBy(action.helpedMes, exerciseOf), (ofExercise) =>
          groupBy(ofExercise, cardOf),
        ),
      };
    case 'CREATE_HELPED_ME_SUCCESS':
      // A list may have brought the mark before the reply to its creation came.
      return changeCard(state, action.helpedMe, (marks = []) => unionBy(marks, [action.helpedMe], ({ id }) => id));
    case 'DELETE_HELPED_ME_SUCCESS':
    case 'DELETE_HELPED_ME_NOT_FOUND':
      return changeCard(state, action.helpedMe, (marks) => marks?.filter(({ id }) => id !== action.helpedMe.id));
    default:
      return state;
  }
}

const exerciseOf = ({ exerciseId }: HelpedMe) => exerciseId ?? '';
const cardOf = ({ cardId }: HelpedMe) => cardId ?? '';

function changeCard(state: HelpedMes, mark: HelpedMe, change: (marks?: HelpedMe[]) => HelpedMe[] | undefined) {
  const marks = state[mark.homeworkId]?.[exerciseOf(mark)]?.[cardOf(mark)];
  const changed = change(marks);
  if (!changed) return state;
  return changeEntry(state, mark.homeworkId, (exercises = {}) =>
    changeEntry(exercises, exerciseOf(mark), (cards = {}) => ({ ...cards, [cardOf(mark)]: changed })),
  );
}

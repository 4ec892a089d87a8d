import type { AppAction } from '../actionTable';
import { play } from '../fixtures';

test('a mark comes and goes with its card, also when the service no longer had it', () => {
  const helpedMe = { id: 'mark', homeworkId: 'activity', memberId: 'ana', exerciseId: 'one', cardId: 'card' };
  const created: AppAction = { type: 'CREATE_HELPED_ME_SUCCESS', helpedMe };
  const deleted: AppAction = { type: 'DELETE_HELPED_ME_NOT_FOUND', helpedMe };
  const marked = play([created]);
  expect(marked.helpedMes).toEqual({ activity: { one: { card: [helpedMe] } } });
  expect(play([deleted], marked).helpedMes).toEqual({ activity: { one: { card: [] } } });
  const empty = play([]);
  expect(play([deleted], empty)).toBe(empty);
  const fetched: AppAction = { type: 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS', homeworkId: 'activity', helpedMes: [] };
  expect(play([fetched], marked).helpedMes).toEqual({ activity: {} });
});

import { play } from '../fixtures';
import { resetNotification, triggerNotification } from './notification';

test('the same notice given again is a new one', () => {
  const first = play([triggerNotification('Salvo com sucesso', 'success')]);
  const second = play([triggerNotification('Salvo com sucesso', 'success')], first);
  expect(second.notification).toEqual({ message: 'Salvo com sucesso', status: 'success' });
  expect(second.notification).not.toBe(first.notification);
  expect(play([resetNotification()], second).notification).toBeNull();
});

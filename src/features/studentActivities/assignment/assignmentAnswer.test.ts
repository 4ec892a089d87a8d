import { saveAnswer } from '@/actions/answers/answers';
import * as files from '@/platform/files/fileExists';
import { createTestStore, makeUser } from '@/store/fixtures';
import { answerIds, findObstacle } from './assignmentAnswer';

const photo = 'file:///photos/1.jpg';
const unanswered = 'Responda a atividade antes de entregar';

test.each([
  ['blanks alone', { textAnswer: ' \n ' }, unanswered],
  ['a text', { textAnswer: 'Choveu' }, null],
  ['a photo', { photoURIs: [photo] }, null],
  ['a photo whose file is gone', { photoURIs: [photo, 'file:///gone.jpg'] }, /não está mais no aparelho/],
])('tells what %s lacks', async (_, given, obstacle) => {
  jest.spyOn(files, 'fileExists').mockImplementation(async (uri) => uri === photo);
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser() });
  const nothing = { choiceId: null, textAnswer: null, photoURIs: [], attachments: [] };
  store.dispatch(saveAnswer({ activityId: 'a1', ...answerIds, ...nothing, ...given }));
  const found = await findObstacle(store.getState(), 'a1');
  if (obstacle instanceof RegExp) expect(found).toMatch(obstacle);
  else expect(found).toBe(obstacle);
});

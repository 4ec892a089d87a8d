import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import type { Chapter } from '@/model/models/Chapter';
import { configureStore } from '@/store/configureStore';
import { makeUser } from '@/store/fixtures';
import { ExerciseSectionContainer } from './ExerciseSectionContainer';

const chapter = { id: 'c', versionId: 'v', title: 'Frações', exclusiveExercises: [{ id: '1' }, { id: '2' }] };

async function draw(role: 'student' | 'teacher', fields = {}) {
  const store = await configureStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ name: 'Ana Maria Lima', roles: [role] }) });
  const opened: Route[] = [];
  const navigator = { present: (route: Route) => opened.push(route) } as unknown as ScreenNavigator;
  render(
    <Provider store={store as never}>
      <NavigatorContext value={navigator}>
        <ExerciseSectionContainer chapter={{ ...chapter, ...fields } as unknown as Chapter} />
      </NavigatorContext>
    </Provider>,
  );
  return opened;
}

it('leads a teacher to the exclusive exercises of a chapter, in continuing education to the shared ones', async () => {
  const opened = await draw('teacher');
  expect(screen.getByText('Ana, quer ainda mais questões?')).toBeTruthy();
  expect(screen.getByText('Questões exclusivas (2)')).toBeTruthy();
  fireEvent.press(screen.getByText('Ver questões'));
  const props = { chapterId: 'c', initialExerciseId: '1', versionId: 'v' };
  await waitFor(() => expect(opened).toEqual([{ screen: 'ChapterExercises', props }]));

  await draw('teacher', { collectionId: continuingEducationCollectionId });
  expect(screen.getByText('Questões compartilhadas (2)')).toBeTruthy();
});

it.each([
  ['a student', 'student', {}],
  ['a chapter without them', 'teacher', { exclusiveExercises: [] }],
] as const)('shows nothing to %s', async (_, role, fields) => {
  await draw(role, fields);
  expect(screen.toJSON()).toBeNull();
});

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ResetNavigatorContext } from '@/kit/contexts/ResetNavigatorContext';
import type { NavigationState, ScreenNavigator } from '@/kit/navigation';
import { makeActivity } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import { device } from '@/platform/pretend/pretend';
import { ClassroomHomeworkStartSuccessScene } from './ClassroomHomeworkStartSuccessScene';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[activity: Partial<Activity>, text: RegExp, button: string | null, next: string | null]>([
  [{ intendedSituation: 'classroom' }, /respondida!O prazo/, 'Acompanhar respostas', 'ActivityReport'],
  [{ intendedSituation: 'home', chapterIds: ['c1'] }, /A turma pode vê-la/, 'Ver atividades', 'ChapterOverview'],
  [{ intendedSituation: 'home' }, /A turma pode vê-la/, 'Ver atividades', null],
  [{ type: 'exam' }, /A turma pode vê-la/, null, null],
])('after %j a teacher goes on, above the home, or closes', (activity, text, button, next) => {
  const resets: NavigationState[] = [];
  const dismiss = jest.fn();
  render(
    <ResetNavigatorContext value={(state) => void resets.push(state)}>
      <ClassroomHomeworkStartSuccessScene
        activity={makeActivity(activity)}
        navigator={{ dismiss } as unknown as ScreenNavigator}
      />
    </ResetNavigatorContext>,
  );
  const press = (label: string) => {
    fireEvent.press(screen.getByText(label));
    act(() => jest.advanceTimersByTime(1000));
  };
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText(text)).toBeTruthy();
  if (button) press(button);
  expect(resets.map((stacks) => stacks.map(([route]) => route?.screen))).toEqual(next ? [['Home', next]] : []);
  press('Fechar');
  act(() => void device.back());
  expect(dismiss).toHaveBeenCalledTimes(2);
});

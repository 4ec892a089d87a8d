import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { Provider } from 'react-redux';
import type { Role } from '@/model/records/people';
import { createTestStore, makeUser } from '@/store/fixtures';
import { ContentModeContext } from '../../cells/ContentModeContext';
import { TeacherTooltip } from './TeacherTooltip';

const demo = 'tooltips-que-explicam-uso-dos-boxes-para-profs';
const production = 'production-lecture-sections-explanation-tooltips';

test.each<[Role, string[], 'standard' | 'preview', string | null]>([
  ['student', [demo, production], 'standard', null],
  ['teacher', [], 'standard', null],
  ['teacher', [demo], 'standard', '#Protagonismo'],
  ['teacher', [production], 'standard', 'Pensamento Científico'],
  ['teacher', [demo, production], 'standard', '#Protagonismo'],
  ['teacher', [demo, production], 'preview', null],
  ['coordinator', [demo], 'standard', null],
  ['coordinator', [production], 'standard', 'Pensamento Científico'],
  ['coordinator', [demo, production], 'standard', 'Pensamento Científico'],
])('a %s with %j reads in a %s page what a section works on: %s', (role, features, mode, tag) => {
  jest.useFakeTimers();
  Dimensions.set({ window: { width: 360, height: 800, scale: 2, fontScale: 1 } });
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeUser({ roles: [role], membershipId: 'eu' }) });
  store.dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { eu: features.map((name) => ({ name })) } });
  render(
    <Provider store={store as never}>
      <ContentModeContext value={mode}>
        <TeacherTooltip name="investigating_without_exercises" size={24} color="#000000" />
      </ContentModeContext>
    </Provider>,
  );
  const button = screen.queryByLabelText('Como usar esta seção em aula');
  expect(button !== null).toBe(tag !== null);
  if (button) fireEvent.press(button);
  act(() => jest.runAllTimers());
  if (tag) expect(screen.getByText(tag)).toBeTruthy();
  jest.useRealTimers();
});

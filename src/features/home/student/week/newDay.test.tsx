import { act, fireEvent, screen } from '@testing-library/react-native';
import { openWithActivities } from '@/app/testing/openWithActivities';
import * as scrolling from '@/kit/lists/scrollToElement';
import { makeActivity } from '@/model/activities/fixtures';
import { makeInterval } from '@/model/syllabi/fixtures';
import { HomeworkIndexScene } from '../homeworkIndex/HomeworkIndexScene';
import { StudentWeekScene } from './StudentWeekScene';

afterEach(() => jest.useRealTimers());

test('a home that was left open on a Sunday shows the new week on the Monday, from today on', async () => {
  const scroll = jest.spyOn(scrolling, 'scrollToElement').mockResolvedValue(undefined);
  jest.useFakeTimers({ now: new Date(2024, 4, 12, 22) });
  const activities = [10, 14].map((day) =>
    makeActivity({
      id: `${day}`,
      syllabusId: 's1',
      startDate: new Date(2024, 4, 1),
      endDate: new Date(2024, 4, day, 20),
      secondsToStartDate: 0,
    }),
  );
  const { navigator, show } = openWithActivities(activities);
  show(<StudentWeekScene navigator={navigator} />);
  const days = () => screen.getAllByText(/^\d\d Mai$/).map(({ props }) => props.children);
  const lookAtList = async () => {
    await act(() => jest.advanceTimersByTimeAsync(1000));
    fireEvent(screen.getByTestId('student-week'), 'layout', { nativeEvent: { layout: { height: 500 } } });
    await act(() => jest.advanceTimersByTimeAsync(0));
  };
  await lookAtList();
  await lookAtList();
  expect(days()[0]).toBe('06 Mai');
  expect(scroll).toHaveBeenCalledTimes(1);
  jest.setSystemTime(new Date(2024, 4, 13, 7));
  await lookAtList();
  expect(scroll).toHaveBeenCalledTimes(2);
  expect(days()).toEqual(['13 Mai', '14 Mai', '15 Mai', '16 Mai', '17 Mai', '18 Mai', '19 Mai']);
});

test('what ends on a Tuesday is about to end from the Monday on, also without a line', async () => {
  jest.useFakeTimers({ now: new Date(2024, 4, 12, 22) });
  const dates = { startDate: new Date(2024, 4, 1), endDate: new Date(2024, 4, 14, 20) };
  const { navigator, show } = openWithActivities([makeActivity({ syllabusId: 's1', ...dates, secondsToStartDate: 0 })]);
  show(<HomeworkIndexScene interval={makeInterval({ syllabusIds: ['s1'] })} navigator={navigator} />);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('PRÓX. DIAS')).toBeTruthy();
  jest.setSystemTime(new Date(2024, 4, 13, 7));
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('1 ENCERRANDO')).toBeTruthy();
});

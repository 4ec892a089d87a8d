import '@/actions/testing/pretendAll';
import { Text } from 'react-native';
import { saveHomeworkFeedback, submitHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { useActivityReport } from './useActivityReport';

function Asking({ activityId }: { activityId: string }) {
  const { report, hasFailed, isRefreshing, refresh } = useActivityReport(activityId);
  return <Text onPress={refresh}>{JSON.stringify([Boolean(report), hasFailed, isRefreshing])}</Text>;
}

test('screens share a request for a report, but never one that left before something was sent', async () => {
  const line = openLine();
  line.school.state.activities.splice(0);
  const homework = line.school.give({
    title: 'Rios',
    syllabus: 'Ciências 6º ano',
    group: '6º A',
    start: '-2 07:00',
    end: '+5 22:00',
    students: ['lia'],
  });
  const countRequests = () => line.takeReceived().filter(({ path }) => path.endsWith('/report')).length;
  line.fault({ kind: 'lost reply' }, '/report');
  const caio = await openDevice(line, 'caio', { screen: 'ActivityReport', props: { activityId: homework.id } }, () => (
    <>
      <Asking activityId={homework.id} />
      <Asking activityId={homework.id} />
    </>
  ));
  expect([countRequests(), caio.look()]).toEqual([1, '[false,true,false] | [false,true,false]']);

  caio.setOnline(false);
  caio.setOnline(true);
  await caio.wait();
  expect([countRequests(), caio.look()]).toEqual([1, '[true,false,false] | [true,false,false]']);

  line.fault({ kind: 'slow reply', ms: 10_000 }, '/report');
  await caio.press('[true,false,false]');
  const { dispatch } = caio.store();
  const [studentId = ''] = homework.assigned_students;
  const answer = { homeworkId: homework.id, exerciseId: 'one', questionId: 'q', studentId };
  dispatch(saveHomeworkFeedback({ ...answer, comment: null, grade: '50%' }));
  dispatch(submitHomeworkFeedback({ homeworkId: homework.id, publish: false, fetchHomeworkReportOnSuccess: false }));
  await caio.wait();
  await caio.press('[true,false,false]');
  // One request for each of the two presses, and one for the look before the correction is saved.
  expect(countRequests()).toBe(3);
});

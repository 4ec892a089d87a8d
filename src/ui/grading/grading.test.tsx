import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { fetchActivityReport } from '@/actions/activities/activityReport';
import { submitHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { loginWithEmailAndPass, logout } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import { find } from '@/actions/testing/openAs';
import { eventBus } from '@/common/eventBus';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getActivitiesResourceSelector } from '@/data/selectors/activities';
import { getAnswerFeedback } from '@/data/selectors/activityFeedbacks';
import { getCoordinatorActivitiesResourceSelector } from '@/data/selectors/coordinatorActivities';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ActivityFeedbackContextProvider } from './ActivityFeedbackContext';
import { AnswerFeedback } from './AnswerFeedback';

const press = (element: ReturnType<typeof screen.getByText>) =>
  act(async () => {
    fireEvent.press(element);
    await new Promise(requestAnimationFrame);
  });

/** A school with one pupil's answer. `enter` signs somebody in, and `show` draws the feedback on that answer. */
async function openSchool() {
  const app = await openApp();
  const { state: school } = app.school;
  const activity = find(school.activities, { title: 'O ciclo da água', type: 'homework' });
  const given = requireRecord(
    school.feedbacks.find(({ activity_id }) => activity_id === activity.id),
    'The teacher has graded nobody',
  );
  const answer = {
    homeworkId: activity.id,
    exerciseId: given.exercise_id,
    questionId: given.question_id,
    studentId: given.student_id,
    syllabusId: activity.syllabus_id ?? '',
  };
  return {
    ...app,
    answer,
    async enter(username: string) {
      await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
      await app.settle();
      const { user } = app.state();
      await fetchResources([getRoleSyllabusIntervalsResource(app.state())], app.dispatch, user);
      const interval = requireRecord(getSelectedSyllabusInterval(app.state()), 'No interval');
      const lists = {
        teacher: getActivitiesResourceSelector(interval),
        student: getStudentActivitiesResourceSelector(interval),
        coordinator: getCoordinatorActivitiesResourceSelector(answer.syllabusId),
      };
      await fetchResources([lists[user.getActiveRole() ?? 'student'](app.state())], app.dispatch, user);
    },
    show: (canEditFeedback: boolean) =>
      render(
        <Provider store={app.store as never}>
          <ActivityFeedbackContextProvider canEditFeedback={canEditFeedback} canEditAnswerGrade showGrade>
            <AnswerFeedback {...answer} />
          </ActivityFeedbackContextProvider>
        </Provider>,
      ),
  };
}

test('what a teacher gives, the student reads once it is published, and the coordinator finds', async () => {
  const { answer, enter, show, dispatch, state, settle } = await openSchool();
  const events: unknown[] = [];
  eventBus.subscribe('gradeSelected.answerFeedback', ({ grade }) => events.push(grade));
  eventBus.subscribe('commentSaved.answerFeedback', ({ grade }) => events.push(`comment, ${grade}`));

  await enter('caio');
  await dispatch(fetchActivityReport(answer.homeworkId));
  const panel = show(true);
  await press(screen.getByText('Outro...'));
  for (const refused of ['abc', '101']) {
    fireEvent.changeText(screen.getByTestId('CustomGradeInput'), refused);
    expect(screen.getByText('Utilize apenas números entre 0 e 100.').props.accessibilityLiveRegion).toBe('polite');
  }
  fireEvent.changeText(screen.getByTestId('CustomGradeInput'), '030');
  await press(screen.getByText('Confirmar'));
  await press(screen.getByText('EDITAR COMENTÁRIO'));
  fireEvent.changeText(screen.getByLabelText('Comentário'), 'Para onde foi a água?');
  await press(screen.getByText('SALVAR COMENTÁRIO'));
  screen.getByText('Não devolvido');
  expect(events).toEqual([30, 'comment, 30']);

  await press(screen.getByText('EDITAR COMENTÁRIO'));
  // The teacher hands the answer back in the middle of a word, whose last letters are not in the store yet.
  for (const text of ['Para onde foi a água? E', 'Para onde foi a água? E de on']) {
    fireEvent.changeText(screen.getByLabelText('Comentário'), text);
  }
  const { homeworkId } = answer;
  await act(async () => {
    dispatch(submitHomeworkFeedback({ homeworkId, publish: true, fetchHomeworkReportOnSuccess: false }));
    await settle();
  });
  screen.getByText('Devolvido');
  panel.unmount();
  await dispatch(logout());

  await enter('lia');
  expect(state().user.membershipId).toBe(answer.studentId);
  const view = show(false);
  for (const text of ['Desempenho:', '30%', 'Para onde foi a água? E de on', 'Caio Bertolazzo Reis'])
    screen.getByText(text);
  view.unmount();
  await dispatch(logout());

  await enter('rosa');
  await dispatch(fetchActivityReport(answer.homeworkId));
  show(true);
  for (const text of ['Devolvido', 'Para onde foi a água? E de on']) screen.getByText(text);
  expect(screen.getByRole('button', { name: '30%', selected: true })).toBeTruthy();
});

test('a grade that was typed counts without its confirmation, and leaves the comment beside it alone', async () => {
  const { answer, enter, show, dispatch, state } = await openSchool();
  await enter('caio');
  await dispatch(fetchActivityReport(answer.homeworkId));
  const panel = show(true);
  await press(screen.getByText('Outro...'));
  fireEvent.changeText(screen.getByTestId('CustomGradeInput'), '45');
  await press(screen.getByText('EDITAR COMENTÁRIO'));
  // The last word is not stored yet.
  for (const text of ['Quase', 'Quase lá']) fireEvent.changeText(screen.getByLabelText('Comentário'), text);
  panel.unmount();
  expect(getAnswerFeedback(state(), answer)).toMatchObject({ grade: '45%', comment: 'Quase lá' });
});

import { act, screen } from '@testing-library/react-native';
import { openWithActivities } from '@/app/testing/openWithActivities';
import { makeActivity, makeAnswer, makeDeliveryStatus, makeExercise } from '@/model/activities/fixtures';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { fetchOf } from '@/store/fixtures';
import { StudentActivityViewScene } from '../../StudentActivityViewScene';

export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

const delivered = makeDeliveryStatus({ startedAt: new Date(2024, 4, 6), finishedAt: new Date(2024, 4, 7, 9) });
const exercises = {
  one: makeExercise('one', 'MultipleChoice'),
  two: makeExercise('two', 'Essay'),
  blank: makeExercise('blank', 'Essay'),
  unanswered: makeExercise('unanswered', 'Essay'),
  empty: makeExercise('empty'),
};
const answers = [
  makeAnswer('one', { questionId: 'one-1', choiceId: 'b' }),
  makeAnswer('two', { questionId: 'two-1', textAnswer: 'Um terço' }),
  makeAnswer('blank', { questionId: 'blank-1' }),
  makeAnswer('0', { questionId: '0-0-0-0-0', textAnswer: 'Pesquisei' }),
];
export const grade = (exerciseId: string, questionId: string, given: string) =>
  ({ homeworkId: 'activity', studentId: 'ana', exerciseId, questionId, grade: given }) as ExerciseAnswerFeedback;

interface Look {
  isNew?: boolean;
  feedbacks?: ExerciseAnswerFeedback[];
  areExercisesThere?: boolean;
  /** In ms, after the report has opened. */
  wait?: number;
}

/** Shows a student the report of an activity that is over. */
export async function openReport(
  fields: Partial<Activity>,
  { isNew = true, feedbacks = [], areExercisesThere = true, wait = 1300 }: Look = {},
) {
  const activity = makeActivity({
    syllabusId: 's1',
    accessConfiguration: 'full_access',
    deliveryStatus: delivered,
    startDate: new Date(2024, 4, 6, 7),
    endDate: new Date(2024, 4, 8, 22),
    hasExceededDeadline: true,
    secondsToEndDate: 0,
    secondsToStartDate: 0,
    gradableQuestionCount: 2,
    exerciseBundleETags: ['', ''],
    exerciseBundleURIs: [{}, {}],
    ...fields,
  });
  const school = openWithActivities([]);
  const resend = () => school.receive(Object.assign([{ ...activity }], { embedded: { answers, feedbacks } }));
  resend();
  const receiveExercises = (outcome: 'done' | 'error', received: Record<string, ExerciseV2> = exercises) =>
    act(() => {
      for (const [id, exercise] of Object.entries(received)) {
        for (const key of [`${id}/`, `${id}/.withSolutions`]) {
          const { request, success, error } = fetchOf('exerciseFromBundleResource', {
            key,
            exerciseBundleUriByPixelRatio: {},
          });
          school.dispatch(request);
          school.dispatch(outcome === 'done' ? success(exercise) : error);
        }
      }
    });
  const features = isNew ? [{ name: 'student-activity-report-new-interface' }] : [];
  act(() => void school.dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { ana: features } }));
  if (areExercisesThere) receiveExercises('done');
  school.show(<StudentActivityViewScene activityId="activity" navigator={school.navigator} referrer="Aqui" />);
  await pass(wait);
  return { ...school, resend, receiveExercises };
}

/** The icon of the button that explains the sentence before it. */
export const information = '\u{F02FD}';
const isPlain = (text: string) => text === information || !/\p{Co}/u.test(text);
const isPeriod = (text: string) => text.startsWith('seg, 06 mai');
const everywhere = ['Acessar', 'Ana', 'Frações', 'Voltar'];

/** The texts under the header, but for those that every report has. */
export function read() {
  const texts = screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));
  const start = texts.includes('Ana') ? 0 : texts.findIndex(isPeriod);
  return texts.slice(start).filter((text) => isPlain(text) && !isPeriod(text) && !everywhere.includes(text));
}
export const hasConfetti = () => screen.queryByTestId('confetti', { includeHiddenElements: true }) !== null;

export const inPoints = { type: 'exam', pointsByQuestionId: { 'one-1': 4, 'two-1': 6 } } as const;
export const assignment: Partial<Activity> = {
  type: 'assignment',
  exerciseIds: [],
  exerciseBundleETags: null,
  gradableQuestionCount: 1,
};
export const missed = 'Você não entregou esta atividade';

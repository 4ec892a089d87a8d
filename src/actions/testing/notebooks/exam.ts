import { loadActivityAnswers } from '@/actions/answers/activityAnswersLoad';
import { createEmptyAnswers, saveAnswer } from '@/actions/answers/answers';
import { sendAnswers } from '@/actions/answers/sendAnswers';
import { changeExamDevice } from '@/actions/exams';
import { activities } from '@/data/resources/configs/activities';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getAnswer } from '@/model/answers/getAnswer';
import { getUnsubmittedAnswers } from '@/model/answers/unsubmitted';
import { fetchOf } from '@/store/fixtures';
import type { Line } from '../openLine';
import type { TestDevice } from '../TestDevice';
import { isAccepted, isSending, type Notebook } from './Notebook';
import { exercises, questionIds, questions, syllabusInterval } from './questions';

export function createExam({ school }: Line) {
  const id = 'exam';
  const getAnswers = ({ store }: TestDevice) =>
    getMyActivityAnswers(store.getState(), { activityId: id, hasActivityEnded: false });
  const hasUnsent = (device: TestDevice) =>
    getUnsubmittedAnswers({ exerciseIds: Object.keys(questionIds) }, getAnswers(device)).length > 0;

  const submit = ({ store }: TestDevice, sending?: Parameters<typeof sendAnswers>[1]) =>
    store.dispatch(sendAnswers(id, sending));

  /** Opening makes a blank for each question without an answer. */
  const fill = (device: TestDevice) => {
    const answers = getAnswers(device);
    const missing = questions.filter(({ exerciseId, questionId }) => !getAnswer(answers, exerciseId, questionId));
    const ids = missing.map(({ questionId }) => questionId);
    device.store.dispatch(createEmptyAnswers(id, exercises, ids));
  };

  const notebook: Notebook = {
    id,
    name: 'exam',
    async open(device) {
      await device.store.dispatch(changeExamDevice(id));
      fill(device);
    },
    write: ({ store }, question, content) => store.dispatch(saveAnswer({ activityId: id, ...question, ...content })),
    sync: (device) => hasUnsent(device) && submit(device),
    async refresh({ store }) {
      const { studentActivitiesResource, user } = store.getState();
      const { status } = studentActivitiesResource[syllabusInterval.displayName] ?? {};
      // Whoever asks again waits for the fetch under way.
      if (status === 'pending' || status === 'refreshing') return;
      const fetch = fetchOf('studentActivitiesResource', { syllabusInterval }, user);
      store.dispatch(fetch.request);
      const list = activities.studentActivitiesResource.getter(user, { syllabusInterval });
      await list.then(
        (data) => store.dispatch(fetch.success(data)),
        () => store.dispatch(fetch.error),
      );
    },
    isWaiting: (device) => hasUnsent(device) || isSending(device),
    isAccepted: (device) =>
      !isSending(device) &&
      getUnsubmittedAnswers({ exerciseIds: Object.keys(questionIds) }, getAnswers(device)).every(isAccepted),
    getHeld: () => school.state.answers,
  };
  /** A homework is sent by its hand-in alone. */
  const asHomework: Notebook = {
    ...notebook,
    name: 'homework',
    async open(device) {
      await device.store.dispatch(loadActivityAnswers([id]));
      fill(device);
    },
    sync: (device) => hasUnsent(device) && submit(device, { isFinal: true }),
  };
  return { ...notebook, submit, asHomework };
}

import { uniqBy } from 'es-toolkit';
import { changePresses, getSaved } from '@/actions/writes/stepsInStore';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { describeHolders, findInClass, type HomeworkStep } from '@/model/activities/classHomework';
import type { Activity } from '@/model/records/activity';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';

/** Of what was given back to its teacher, what classes have got all the same. Gives each step once. */
export const takeArrived =
  (draftId: string, held: readonly Activity[]): Deferred<HomeworkStep[]> =>
  (dispatch, getState) => {
    const isNews = (step: HomeworkStep) => !step.isTold && Boolean(step.homework && findInClass(held, step));
    const { presses } = getSaved(getState, 'homework', draftId);
    const news = presses.flatMap(({ status, steps }) => (status === 'given back' ? steps.filter(isNews) : []));
    if (news.length === 0) return news;
    const mark = (step: HomeworkStep) => (news.includes(step) ? { ...step, isTold: true } : step);
    dispatch(changePresses('homework', draftId, (press) => [{ ...press, steps: press.steps.map(mark) }]));
    return uniqBy(news, ({ studentGroupId }) => studentGroupId);
  };

/** A late request has given homework that its teacher had taken back. It stays: a pupil may have begun. */
export const tellTakenBack =
  (draftId: string, held: readonly Activity[]): Deferred<void> =>
  (dispatch, getState) => {
    const news = dispatch(takeArrived(draftId, held));
    if (news.length === 0) return;
    const { data } = getOrganizationStudentGroupsResource(getState());
    const names = news.map(({ studentGroupId }) => data?.[studentGroupId]?.name ?? 'Uma turma');
    dispatch(triggerNotification(`${describeHolders(names)} sua atividade`, 'info'));
  };

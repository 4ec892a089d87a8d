import { takeArrived } from '@/actions/activities/tellTakenBack';
import { isRefused } from '@/actions/writes/isRefused';
import { logError } from '@/common/reports/log';
import { joinWords, pluralize } from '@/common/stringUtils';
import { fetchResources } from '@/data/resources/fetchResources';
import { getPlaceInClass } from '@/data/selectors/placeInClass';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { describeHolders, findInClass } from '@/model/activities/classHomework';
import type { SchedulableClass } from '@/model/activities/groupSchedules';
import type { Deferred } from '@/store/deferredActions';

type Classes = readonly SchedulableClass[];

const nameAll = (classes: Classes) => joinWords(classes.map(({ name }) => name));

/**
 * Says that the homework is saved, and which other classes have it: an earlier press may have given it to them, though
 * its reply was lost.
 */
export const describeSave =
  (draftId: string, others: Classes): Deferred<string> =>
  (dispatch, getState) => {
    const held = Object.values(getState().homeworks);
    // Notes that the teacher is told of the other classes here: else another notice would name them again.
    dispatch(takeArrived(draftId, held));
    const holders = others.filter(({ id }) => findInClass(held, getPlaceInClass(getState(), draftId, id)));
    const news = holders.length > 0 ? `. ${describeHolders(holders.map(({ name }) => name))}` : '';
    return `Sua atividade foi salva${news}`;
  };

/** Says why a save has failed. After a refusal it asks the school which of the chosen classes have been deleted. */
export const describeFailure =
  (error: unknown, chosen: Classes): Deferred<Promise<string>> =>
  async (dispatch, getState) => {
    const getGroups = () => getOrganizationStudentGroupsResource(getState());
    if (isRefused(error)) {
      await fetchResources([getGroups()], dispatch, getState().user, { force: true }).catch(logError);
    }
    const { data } = getGroups();
    const gone = chosen.filter(({ id }) => data && !(id in data));
    if (gone.length === 0) return 'Erro ao salvar sua tarefa.';
    return `${nameAll(gone)} não ${pluralize(gone.length, 'existe', 'existem')} mais. Confira as turmas`;
  };

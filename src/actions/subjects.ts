import { platformUrl } from '@/common/addresses';
import { listOf } from '@/model/adapters/readers';
import { subjectAdapter } from '@/model/adapters/subjectAdapter';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

const readSubjects = listOf(subjectAdapter.fromRemote);

export const fetchSubjects = sharedInSession<void>(async (dispatch, getState) => {
  dispatch({ type: 'SUBJECTS_REQUESTED' });
  try {
    const reply = await ask(getState().user, `${platformUrl}/subjects`);
    dispatch({ type: 'SUBJECTS_RECEIVED', subjects: readSubjects(reply) });
  } catch {
    dispatch({ type: 'SUBJECTS_REQUEST_ERROR' });
  }
});

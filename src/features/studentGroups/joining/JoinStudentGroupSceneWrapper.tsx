import { useEffect, useState } from 'react';
import { joinStudentGroup } from '@/actions/profile';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { isRefreshing } from '@/data/resources/resourceStatus';
import { getAvailableSpecialStudentGroupsResource } from '@/data/selectors/studentGroups';
import type { StudentGroup } from '@/model/records/studentGroup';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import {
  StudentGroupEnrolledWarningModal,
  StudentGroupEnrollmentConfirmationModal,
  StudentGroupTokenSearchModal,
} from './joiningModals';

type JoiningState =
  | { status: 'initial' | 'searching' | 'invalid-token'; token: string }
  | { status: 'waiting-confirmation' | 'joining' | 'join-error'; studentGroup: StudentGroup }
  | { status: 'already-joined' };

/** A special class is joined by its code. Success loads the app's data anew, and this dialog goes with the old ones. */
export function JoinStudentGroupSceneWrapper({ onClose }: { onClose: () => void }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [state, setState] = useState<JoiningState>({ status: 'initial', token: '' });
  const { groups, isLoading } = useAvailableGroups();

  if (state.status === 'searching' && !isLoading) {
    const studentGroup = groups.find(({ token }) => token === state.token.toLowerCase());
    setState(studentGroup ? { status: 'waiting-confirmation', studentGroup } : { ...state, status: 'invalid-token' });
  }

  async function join(studentGroup: StudentGroup) {
    const { user } = getState();
    if (user.studentGroupIds.includes(studentGroup.id)) return setState({ status: 'already-joined' });
    setState({ status: 'joining', studentGroup });
    try {
      await dispatch(joinStudentGroup(studentGroup.id, user));
    } catch {
      setState({ status: 'join-error', studentGroup });
    }
  }

  const close = () => {
    if (state.status !== 'searching' && state.status !== 'joining') onClose();
  };
  const setToken = (token: string) => setState({ status: 'initial', token });

  if (state.status === 'already-joined') {
    return <StudentGroupEnrolledWarningModal onConfirm={() => setToken('')} onClose={close} />;
  }
  if ('studentGroup' in state) {
    return (
      <StudentGroupEnrollmentConfirmationModal
        studentGroup={state.studentGroup}
        onConfirm={() => void join(state.studentGroup)}
        onClose={close}
        loading={state.status === 'joining'}
        error={state.status === 'join-error'}
      />
    );
  }
  return (
    <StudentGroupTokenSearchModal
      token={state.token}
      onChange={setToken}
      onSubmit={() => setState({ ...state, status: 'searching' })}
      onClose={close}
      loading={state.status === 'searching'}
      error={state.status === 'invalid-token'}
    />
  );
}

/** Fetched anew for each dialog. Whoever has a way into it has a list already, which stays when that fails. */
function useAvailableGroups() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const resource = useAppSelector(getAvailableSpecialStudentGroupsResource);
  useEffect(() => {
    const state = getState();
    fetchResources([getAvailableSpecialStudentGroupsResource(state)], dispatch, state.user, { force: true }).catch(
      logError,
    );
  }, [dispatch, getState]);
  return { groups: resource.data ?? [], isLoading: isRefreshing([resource]) };
}

import { useState } from 'react';
import { joinStudentGroup } from '@/actions/profile';
import { getJoinedStudentGroupsResource } from '@/data/selectors/studentGroups';
import { useSending } from '@/kit/useSending';
import type { StudentGroup } from '@/model/records/studentGroup';
import { useAppDispatch, useGetState } from '@/store/hooks';
import {
  StudentGroupEnrolledWarningModal,
  StudentGroupEnrollmentConfirmationModal,
  StudentGroupTokenSearchModal,
} from './joiningModals';
import { useJoinableGroups } from './useJoinableGroups';

type JoiningState =
  | { status: 'initial' | 'searching' | 'invalid-token'; token: string }
  | { status: 'waiting-confirmation' | 'joining' | 'join-error'; studentGroup: StudentGroup }
  | { status: 'already-joined' };

/** Lets a student join a special class by its code. Success loads the app's data anew, which closes this dialog. */
export function JoinStudentGroupSceneWrapper({ onClose }: { onClose: () => void }) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const [state, setState] = useState<JoiningState>({ status: 'initial', token: '' });
  const [, send] = useSending();
  const { groups, list } = useJoinableGroups();

  if (state.status === 'searching' && list !== 'coming') {
    const studentGroup = groups.find(({ token }) => token === state.token.toLowerCase());
    if (studentGroup) setState({ status: 'waiting-confirmation', studentGroup });
    else if (list === 'there') setState({ ...state, status: 'invalid-token' });
  }

  async function join(studentGroup: StudentGroup) {
    const joined = getJoinedStudentGroupsResource(getState()).data ?? {};
    if (studentGroup.id in joined) return setState({ status: 'already-joined' });
    setState({ status: 'joining', studentGroup });
    try {
      await dispatch(joinStudentGroup(studentGroup.id, getState().user));
    } catch {
      setState({ status: 'join-error', studentGroup });
    }
  }

  const close = () => {
    if (state.status !== 'joining') onClose();
  };
  const setToken = (token: string) => setState({ status: 'initial', token });

  if (state.status === 'already-joined') {
    return <StudentGroupEnrolledWarningModal onConfirm={() => setToken('')} onClose={close} />;
  }
  if ('studentGroup' in state) {
    return (
      <StudentGroupEnrollmentConfirmationModal
        studentGroup={state.studentGroup}
        onConfirm={() => void send(() => join(state.studentGroup))}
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
      isHeldBack={list === 'held back'}
    />
  );
}

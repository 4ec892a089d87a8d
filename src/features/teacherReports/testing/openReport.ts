import { act } from '@testing-library/react-native';
import type { Line } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';

type Given = Partial<Line['school']['state']['activities'][number]>;

/** Returns an exam of 6º A that is over, with these changes made to it. */
export function giveClass({ school: { state } }: Line, changes: Given = {}) {
  const exam = requireRecord(
    state.activities.find(({ title }) => title === 'Prova: a água'),
    'There is no exam',
  );
  return Object.assign(exam, changes);
}

/** Opens the report of an activity as a link does, for the teacher Caio or for somebody else. */
export async function openReport(line: Line, activityId: string, username = 'caio') {
  const person = await openDevice(line, username, { screen: 'ActivityReport', props: { activityId } });
  const { store, user } = person;
  return {
    ...person,
    readNotice: () => store().getState().notification?.message,
    switchOffFeatures: () =>
      act(
        () => void store().dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { [user.membershipId]: [] } }),
      ),
  };
}

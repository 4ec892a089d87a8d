import { act } from '@testing-library/react-native';
import type { Line } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';

type Given = Partial<Line['school']['state']['activities'][number]>;

/** What Caio has given to 6º A: an exam of the sample that is over, as it is or changed. */
export function giveClass({ school: { state } }: Line, changes: Given = {}) {
  const exam = requireRecord(
    state.activities.find(({ title }) => title === 'Prova: a água'),
    'There is no exam',
  );
  return Object.assign(exam, changes);
}

/** Somebody before the report of an activity, as a link opens it. */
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

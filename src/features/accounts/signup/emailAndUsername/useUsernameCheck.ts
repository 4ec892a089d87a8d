import { useState } from 'react';
import { isUsernameAvailable } from '@/actions/invitations';
import { useGetState } from '@/store/hooks';

export type Availability = 'available' | 'request_error' | 'unavailable' | 'unchecked';

/** Asks whether the typed user name is free. An answer for an older name is ignored. */
export function useUsernameCheck() {
  const getState = useGetState();
  const [availability, setAvailability] = useState<Availability>('unchecked');
  const [checkedName, setCheckedName] = useState<string>();

  const verifyUsername = async (): Promise<Availability> => {
    const { username } = getState().signup;
    setCheckedName(username);
    const answer = await isUsernameAvailable(username).then(
      ({ exists }) => (exists ? 'unavailable' : 'available'),
      () => 'request_error' as const,
    );
    if (getState().signup.username !== username) return 'unchecked';
    setAvailability(answer);
    setCheckedName(undefined);
    return answer;
  };

  const forgetAvailability = () => {
    setAvailability('unchecked');
    setCheckedName(undefined);
  };
  return { availability, isValidating: checkedName !== undefined, verifyUsername, forgetAvailability };
}

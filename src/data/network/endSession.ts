import { eventBus } from '@/common/eventBus';
import type { RequestError } from '@/common/RequestError';

/** The school refuses the token that came with a request. Whoever still uses it is told by the home. */
export function endSession(error: RequestError, token: string) {
  error.endsSession = true;
  eventBus.emit('logout.forced', { token });
}

import { eventBus } from '@/common/eventBus';
import type { RequestError } from '@/common/RequestError';

/** Notes that the school refuses a token. The home tells whoever is still signed in with it. */
export function endSession(error: RequestError, token: string) {
  error.endsSession = true;
  eventBus.emit('logout.forced', { token });
}

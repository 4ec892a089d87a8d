import { readRefusal } from '@/data/network/readRefusal';

type Find = () => Promise<unknown>;

/** For each attempt without an answer, by name: how to ask the school whether it was done. Lost when the app ends. */
const unanswered = new Map<string, Find>();

/**
 * Does what must not be done twice. If no answer comes, and before a second attempt, `find` asks the school whether it
 * was done, and gives nothing if not. A second attempt asks with the `find` of the first, which may know how things
 * were before. If nobody waits any more as the answer comes (`isAwaited`), it counts as none: so the next attempt finds
 * what was done.
 */
export async function doOnce<Done extends object>(
  name: string,
  send: () => Promise<Done>,
  find: () => Promise<Done | undefined>,
  isAwaited = () => true,
): Promise<Done> {
  const look = (unanswered.get(name) ?? find) as typeof find;
  const settle = (done: Done) => {
    if (isAwaited()) unanswered.delete(name);
    else unanswered.set(name, look);
    return done;
  };
  const before = unanswered.has(name) ? await look() : undefined;
  if (before) return settle(before);
  try {
    return settle(await send());
  } catch (error) {
    const { status = 0 } = readRefusal(error);
    // Without a status, or with a gateway's, the school itself has said nothing. A 409 may refuse a repeat that the
    // phone's system has sent by itself. In all these cases the school may have done what was asked.
    if (status > 0 && status < 502 && status !== 409) throw error;
    unanswered.set(name, look);
    const found = await look().catch(() => null);
    if (found) return settle(found);
    // After a refusal nothing is on its way any more. Else the request may still arrive: the next attempt asks again.
    if (found === undefined && status === 409) unanswered.delete(name);
    throw error;
  }
}

/** Whether an attempt of that name had no answer, and nothing was found since. */
export const mayBeDone = (name: string) => unanswered.has(name);

/** The name for `doOnce` when somebody uses an invitation code. `account` is their e-mail address or user name. */
export const nameActivation = (code: string, account = '') => `${code} ${account}`;

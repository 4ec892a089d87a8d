import { readRefusal } from '@/data/network/readRefusal';

type Find = () => Promise<unknown>;

/** How to look up what may have been done without an answer, in this run of the app. */
const unanswered = new Map<string, Find>();

/**
 * Does what must not be done twice. `find` asks the school for it: where no answer comes, and before a second attempt.
 * It gives nothing for what has not been done. That of the first attempt counts, which may know how things were before.
 * An answer for which nobody waits any more counts as none.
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
    // A gateway that gives up on the school knows no more than the app. The system may have sent a request twice.
    if (status > 0 && status < 502 && status !== 409) throw error;
    unanswered.set(name, look);
    const found = await look().catch(() => null);
    if (found) return settle(found);
    // What is still on its way may arrive, but not after a refusal.
    if (found === undefined && status === 409) unanswered.delete(name);
    throw error;
  }
}

/** Whether an attempt of that name had no answer, and nothing was found since. */
export const mayBeDone = (name: string) => unanswered.has(name);

/** Of a code, by somebody's address or user name. */
export const nameActivation = (code: string, account = '') => `${code} ${account}`;

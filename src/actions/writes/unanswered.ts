import { readRefusal } from '@/data/network/readRefusal';

/** In this run of the app. */
const unanswered = new Set<string>();

/** Sends what must not be done twice. When no answer comes, the school may have done it all the same. */
export async function sendOnce<Reply>(name: string, send: () => Promise<Reply>): Promise<Reply> {
  try {
    const reply = await send();
    unanswered.delete(name);
    return reply;
  } catch (error) {
    const { status } = readRefusal(error);
    // A gateway that gives up on the school knows no more than the app.
    if (!status || status >= 502) unanswered.add(name);
    throw error;
  }
}

/** Whether an earlier attempt of that name had no answer. */
export const mayBeDone = (name: string) => unanswered.has(name);

/** Of a code, by somebody's address or user name. */
export const nameActivation = (code: string, account = '') => `${code} ${account}`;

import { timeout } from '@/common/promiseUtils';
import type { XhrOptions } from '@/data/network/initializeXhrParams';
import { readRefusal } from '@/data/network/readRefusal';
import { jsonXhr, xhr } from '@/data/network/xhr';
import type { User } from '@/model/models/User';

type Asker = Pick<User, 'token'>;
/** The body is sent as JSON. */
type Asked = Omit<XhrOptions, 'body'> & { body?: unknown };

/** In ms, for all attempts together: a service that says nothing must keep nobody waiting. */
const longestWait = 30_000;
/** In ms, where the school writes files to Google Drive before it answers. */
export const longestExport = 90_000;

const prepare = ({ token }: Asker, { body, headers, timeout = longestWait, ...options }: Asked): XhrOptions => ({
  ...options,
  timeout,
  headers: { Accept: 'application/json', ...(token && { Authorization: token }), ...headers },
  body: JSON.stringify(body),
});

/** Asks a service as this person; `{}` is nobody. The reply's JSON is for an adapter to read. */
export const ask = (asker: Asker, address: string, asked: Asked = {}, retries = 0): Promise<unknown> =>
  jsonXhr(address, prepare(asker, asked), retries);

/** As `ask`, where nobody reads the reply: it may be empty. */
export const tell = (asker: Asker, address: string, asked: Asked): Promise<Response> =>
  xhr(address, prepare(asker, asked));

/** In ms. While a service starts anew, its gateway answers 404 for some seconds. */
const timeToStart = 20_000;

/** For requests whose 404 takes an activity away from its student: the school has to say it twice. */
export async function askAgainIfMissing<Reply>(request: () => Promise<Reply>): Promise<Reply> {
  try {
    return await request();
  } catch (error) {
    if (readRefusal(error).status !== 404) throw error;
    await timeout(timeToStart);
    return request();
  }
}

/** Some services want this header of requests without a body, too. */
export const jsonType = { 'Content-Type': 'application/json' };

/** Deletes what stands at this address. A 404 is no failure: then it was deleted before. */
export async function remove(asker: Asker, address: string, headers = {}): Promise<void> {
  try {
    await tell(asker, address, { method: 'DELETE', headers });
  } catch (error) {
    if (readRefusal(error).status !== 404) throw error;
  }
}

/** The options of a request by which the school writes into somebody's Google Drive. */
export const intoDrive = (driveAccessToken: string) => ({
  method: 'POST',
  timeout: longestExport,
  headers: { 'X-Google-Drive-Access-Token': driveAccessToken },
});

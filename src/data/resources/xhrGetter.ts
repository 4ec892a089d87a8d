import { jsonXhr } from '@/data/network/xhr';
import type { User } from '@/model/models/User';
import { BoxedResourceException } from './state/BoxedResourceException';

interface XhrGetterOptions<Params, Data> {
  url(params: Params, user: User): string;
  /** Makes the request a POST. */
  body?(params: Params, user: User): object;
  /** False for what anybody may read: it is asked without credentials. */
  auth?: boolean;
  /** In place of the usual ones, which tell the active role, too. */
  headers?(user: User): Record<string, string>;
  retries?: number;
  /** In ms, for all attempts together. */
  timeout?: number;
  /** Reads the reply, and throws when it cannot. */
  transform(reply: unknown, params: Params, user: User): Data;
}

/** Makes the getter of a resource from the description of one JSON request. */
export const xhrGetter =
  <Params, Data>({
    url,
    body,
    auth = true,
    headers = auth ? credentialsOf : () => ({}),
    retries,
    timeout = 30_000,
    transform,
  }: XhrGetterOptions<Params, Data>) =>
  async (user: User, params: Params): Promise<Data> => {
    if (auth && !user.token) {
      throw new BoxedResourceException(
        'dependency_not_ready',
        new Error('user is not logged in and request requires auth'),
      );
    }
    const send = () =>
      jsonXhr(
        url(params, user),
        {
          method: body ? 'POST' : 'GET',
          headers: headers(user),
          body: body && JSON.stringify(body(params, user)),
          timeout,
        },
        retries,
      );
    const reply = await boxed('transient_error', send);
    return boxed('permanent_error', () => transform(reply, params, user));
  };

function credentialsOf(user: User): Record<string, string> {
  const role = user.getChosenRole();
  return { Authorization: user.token ?? '', ...(role && { 'X-Orvana-Active-Role': role }) };
}

async function boxed<T>(type: BoxedResourceException['type'], run: () => T | Promise<T>): Promise<T> {
  try {
    return await run();
  } catch (error) {
    throw new BoxedResourceException(type, error);
  }
}

import { createGive } from './give';
import { createSchool } from './service';

type Call = { body?: unknown; headers?: Record<string, string> };

/** A school in memory, and calls to it as an app would make them. */
export const openSchool = (options?: Parameters<typeof createSchool>[0]) => {
  const school = createSchool(options);

  const call = async (method: string, path: string, { body, headers }: Call = {}) => {
    const response = await school.fetch(
      new Request(`http://school.test${path}`, {
        method,
        headers,
        body: body === undefined || body instanceof FormData ? body : JSON.stringify(body),
      }),
    );
    const text = await response.clone().text();
    const isJson = response.headers.get('Content-Type') === 'application/json';
    return {
      status: response.status,
      type: response.headers.get('Content-Type'),
      body: isJson ? JSON.parse(text) : text,
      response,
    };
  };

  const login = (username: string, password = 'beira-rio') => {
    const body = new FormData();
    for (const [key, value] of Object.entries({
      username,
      password,
      client_id: 'vantel-learn',
      grant_type: 'password',
    })) {
      body.append(key, value);
    }
    return call('POST', '/identity/public/auth/access-tokens/multi', { body });
  };

  /** Calls as a person who signed in. Paths without a service belong to the platform. */
  const as = async (username: string) => {
    const { body } = await login(username);
    const [token] = body.results;
    const headers = { Authorization: `Bearer ${token.access_token}` };
    const send = (method: string) => (path: string, sent?: unknown, more?: Record<string, string>) =>
      call(
        method,
        path.startsWith('/platform') ||
          path.startsWith('/identity') ||
          path.startsWith('/user-data') ||
          path.startsWith('/reports')
          ? path
          : `/platform${path}`,
        { body: sent, headers: { ...headers, ...more } },
      );
    return {
      id: token.membership_id as string,
      token,
      get: (path: string, more?: Record<string, string>) => send('GET')(path, undefined, more),
      post: send('POST'),
      put: send('PUT'),
      patch: send('PATCH'),
      delete: send('DELETE'),
    };
  };

  return { ...school, call, login, as, give: createGive(school.state, options?.now) };
};

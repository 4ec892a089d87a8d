import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { openSchool } from './testing';

const open = async () => {
  const school = openSchool();
  const lia = await school.as('lia');
  const rename = () => lia.patch('/me/profile', { full_name: 'Lia Nova' });
  const name = async () => (await lia.get('/identity/public/auth/me')).body._embedded.user.full_name;
  return { school, lia, rename, name };
};

const lineBroke = new TypeError('Network request failed');

it.each([
  ['lose reply', 'Lia Nova'],
  ['refuse connection', 'Lia Moreira Sabino'],
] as const)('can %s', async (kind, expected) => {
  const { school, rename, name } = await open();
  school.control.fault({ kind, path: '/me/profile', times: 1 });
  await expect(rename()).rejects.toThrow(lineBroke);
  expect(await name()).toBe(expected);
  expect((await rename()).status).toBe(200);
});

it('can let a request land after its sender gave up', async () => {
  const { school, rename, name } = await open();
  school.control.fault({ kind: 'land late', ms: 20, path: '/me/profile', times: 1 });
  await expect(rename()).rejects.toThrow(lineBroke);
  expect(await name()).toBe('Lia Moreira Sabino');
  await new Promise((resolve) => setTimeout(resolve, 60));
  expect(await name()).toBe('Lia Nova');
});

it('can fail, be slow, and never answer until the sender gives up', async () => {
  const { school, lia, name } = await open();
  school.control.fault({ kind: 'fail', status: 503, path: '/auth/me', times: 1 });
  expect((await lia.get('/identity/public/auth/me')).status).toBe(503);
  school.control.fault({ kind: 'slow', ms: 30, path: '/auth/me', times: 1 });
  const from = Date.now();
  await name();
  expect(Date.now() - from).toBeGreaterThanOrEqual(29);

  school.control.fault({ kind: 'never answer', path: '/auth/me' });
  const gaveUp = new AbortController();
  const silent = school.fetch(new Request('http://school.test/identity/public/auth/me', { signal: gaveUp.signal }));
  gaveUp.abort();
  await expect(silent).rejects.toThrow(lineBroke);
  school.control.clear();
  expect(await name()).toBe('Lia Moreira Sabino');
});

it('sends a part of a file while that is the same, unless it is told to know no parts', async () => {
  const { school } = await open();
  const load = async (headers: Record<string, string>) => {
    const reply = await school.fetch(new Request('http://school.test/cdn/portraits/lia.png', { headers }));
    const { length } = new Uint8Array(await reply.arrayBuffer());
    return { status: reply.status, length, tag: reply.headers.get('ETag') ?? '' };
  };
  const Range = 'bytes=10-29';
  const { length, tag } = await load({});
  expect(await load({ Range, 'If-Range': tag })).toEqual({ status: 206, length: 20, tag });
  expect(await load({ Range, 'If-Range': '"old"' })).toEqual({ status: 200, length, tag });
  school.control.fault({ kind: 'send whole', path: '/portraits/' });
  expect(await load({ Range })).toEqual({ status: 200, length, tag });
});

it('lists what it received, over the line too', async () => {
  const { school, lia } = await open();
  await lia.get('/subjects');
  const [{ method, headers }] = (await school.call('GET', '/control/requests?path=/subjects')).body;
  expect([method, headers.authorization]).toEqual(['GET', `Bearer ${lia.token.access_token}`]);
  await school.call('POST', '/control/faults', { body: { kind: 'fail', status: 500, path: '/subjects' } });
  expect((await lia.get('/subjects')).status).toBe(500);
});

it('publishes a chapter again; only versions that ever were can be opened', async () => {
  const { school, lia } = await open();
  const [{ chapter_info }] = (await lia.get('/collections')).body;
  const [id] = Object.keys(chapter_info);
  const address = `/preview/learning-objects/${id}`;
  const before = (await lia.get(address)).body;
  await school.call('POST', `/control/editions/${id}`);
  const after = (await lia.get(address)).body;
  expect(after.version_id).not.toBe(before.version_id);
  for (const { version_id, display_name } of [before, after]) {
    expect((await lia.get(`${address}/versions/${version_id}`)).body).toMatchObject({ version_id, display_name });
  }
  expect((await lia.get(`${address}/versions/unknown`)).status).toBe(404);
});

it('starts afresh each time, unless a file keeps its state', async () => {
  const stateFile = join(mkdtempSync(join(tmpdir(), 'school-')), 'state.json');
  for (const options of [{}, { stateFile }]) {
    await (await openSchool(options).as('lia')).patch('/me/profile', { full_name: 'Lia Nova' });
  }
  const nameIn = async (options: object) => (await openSchool(options).as('lia')).token._embedded.user.full_name;
  expect([await nameIn({}), await nameIn({ stateFile })]).toEqual(['Lia Moreira Sabino', 'Lia Nova']);
});

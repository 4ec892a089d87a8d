/*
 * Starts one server on a free port over a throwaway folder that plays the built page, then asks it
 * by plain HTTP and checks status, headers and body. Most tests share that server, so a fault
 * planted in it has to be used up by the test that plants it. Two tests call `serve` again: once
 * for a port that is taken, once with a state file whose folder does not exist.
 */
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { serve } from './serve';

type Reply = { status: number; headers: NodeJS.Dict<string | string[]>; body: string };

/** Asks by plain HTTP: in tests, `fetch` is that of the phone's toolkit. */
const get = (address: string, headers = {}): Promise<Reply> =>
  new Promise((resolve, reject) => {
    request(address, { headers }, (response) => {
      let body = '';
      response.on('data', (part) => {
        body += part;
      });
      response.on('end', () => resolve({ status: response.statusCode ?? 0, headers: response.headers, body }));
    })
      .on('error', reject)
      .end();
  });

let open: Awaited<ReturnType<typeof serve>>;
beforeAll(async () => {
  const parent = mkdtempSync(join(tmpdir(), 'page-'));
  const pageFolder = join(parent, 'built');
  mkdirSync(join(pageFolder, 'js'), { recursive: true });
  // Lies beside the page folder, not in it, so `/..%2fsecret.txt` names a file that exists. Its
  // 404 therefore comes from the refusal to leave the folder, not from a lack of the file.
  writeFileSync(join(parent, 'secret.txt'), 'not for the page');
  writeFileSync(join(pageFolder, 'index.html'), '<title>Tavrin</title>');
  writeFileSync(join(pageFolder, 'js', 'entry-0123456789abcdef0123456789abcdef.js'), 'go()');
  writeFileSync(join(pageFolder, 'worker.js'), 'work()');
  writeFileSync(join(pageFolder, 'db.wasm'), 'wasm');
  // The two pictures differ in content, so the body alone tells which one was sent for
  // `/logo.png`.
  writeFileSync(join(pageFolder, 'logo.png'), 'plain');
  writeFileSync(join(pageFolder, 'logo@2x.png'), 'sharp');
  open = await serve({ port: 0, pageFolder });
});
afterAll(() => open.close());

// `undefined` means that the header must be absent. A path without a file gets the HTML page if it
// looks like a page, but 404 if it looks like a file, as `/missing.js` does. Only the name with a
// hash may be kept for a year (31536000 seconds are 365 days).
it.each([
  ['/', 200, 'text/html; charset=utf-8', 'no-cache'],
  ['/turmas/6a?os=ios', 200, 'text/html; charset=utf-8', 'no-cache'],
  [
    '/js/entry-0123456789abcdef0123456789abcdef.js',
    200,
    'text/javascript; charset=utf-8',
    'public, max-age=31536000, immutable',
  ],
  ['/worker.js', 200, 'text/javascript; charset=utf-8', 'no-cache'],
  ['/db.wasm', 200, 'application/wasm', 'no-cache'],
  ['/missing.js', 404, 'text/plain; charset=utf-8', undefined],
  ['/..%2fsecret.txt', 404, 'text/plain; charset=utf-8', undefined],
  ['/platform/app-version', 200, 'application/json', undefined],
])('serves %s', async (path, status, type, cache) => {
  const reply = await get(open.address + path);
  expect([reply.status, reply.headers['content-type'], reply.headers['cache-control']]).toEqual([status, type, cache]);
});

// Browsers give a page `SharedArrayBuffer` only when both of these headers isolate it.
it('isolates the page, so that its database may share memory', async () => {
  const { headers } = await get(open.address);
  expect(headers['cross-origin-opener-policy']).toBe('same-origin');
  expect(headers['cross-origin-embedder-policy']).toBe('credentialless');
});

it.each(['/platform/app-version', '/platform/syllabi'])('lets a page of another address read %s', async (path) => {
  const { headers } = await get(open.address + path, { Origin: 'http://localhost:8081' });
  expect(headers['access-control-allow-origin']).toBe('*');
});

it('gives the sharp form of a picture', async () => {
  expect((await get(`${open.address}/logo.png`)).body).toBe('sharp');
});

it('packs files for who can unpack them', async () => {
  // Node's plain `request` does not unpack replies, so the header is still there to check.
  const { headers } = await get(`${open.address}/worker.js`, { 'Accept-Encoding': 'gzip, br' });
  expect(headers['content-encoding']).toBe('gzip');
});

it('breaks the line when told to', async () => {
  open.control.fault({ kind: 'refuse connection', path: '/app-version', times: 1 });
  await expect(get(`${open.address}/platform/app-version`)).rejects.toThrow('socket hang up');
  expect((await get(`${open.address}/platform/app-version`)).status).toBe(200);
});

it('says in one line that a port is taken', async () => {
  const port = Number(new URL(open.address).port);
  await expect(serve({ port })).rejects.toThrow(`A porta ${port} já está em uso.`);
});

it('tells of what fails in the school itself, not of a line that was to break', async () => {
  const tell = jest.spyOn(console, 'error').mockImplementation(() => {});
  const { address, close, control } = await serve({ port: 0, stateFile: '/no/such/folder/state.json' });
  // The one GET request that changes the state.
  const end = () => get(`${address}/platform/homeworks/x/prematurely-end`).catch(() => 'no reply');
  control.fault({ kind: 'refuse connection', path: '/platform/', times: 1 });
  // The elements are evaluated in order, so the calls are read after the request has ended.
  expect([await end(), tell.mock.calls]).toEqual(['no reply', []]);
  // The fault is used up now, so this request gets as far as writing the state, which fails and is
  // logged.
  expect([await end(), String(tell.mock.lastCall)]).toEqual(['no reply', expect.stringContaining('/no/such/folder')]);
  await close();
});

import { readdirSync } from 'node:fs';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { startApp } from './testing';

const address = 'http://school.test/platform/solutions';
const folder = `${files.folders.documents}/httpcache`;
const of = (person: string, body = person) =>
  new Response(body, { headers: { Vary: 'X-Member, X-Other', 'X-Member': person } });
const asking = (headers: Record<string, string>, url = address) => new Request(url, { headers });

beforeEach(() => device.restart());

it('finds a reply by the values that the look-up itself names', async () => {
  const cache = await startApp().httpCache.open('finding');
  await cache.put(address, of('ana'));
  await cache.put(`${address}?page=2`, new Response('page'));
  const read = async (...look: Parameters<typeof cache.match>) => (await cache.match(...look))?.text();

  expect(await read(address)).toBe('ana');
  expect(await read(asking({ Vary: 'X-Member', 'X-Member': 'ana' }))).toBe('ana');
  expect(await read(asking({ Vary: 'X-Member', 'X-Member': 'bia' }))).toBeUndefined();
  expect(await read(asking({ Vary: 'X-Member', 'X-Member': 'bia' }), { ignoreVary: true })).toBe('ana');
  expect(await read(asking({ Vary: 'X-Member' }))).toBe('ana');
  expect(await read(asking({ Vary: 'X-Member,X-Other', 'X-Member': 'bia' }))).toBe('ana');
  expect(await read(`${address}?page=3`)).toBeUndefined();
  expect(await read(`${address}?page=3`, { ignoreSearch: true })).toBe('ana');
  expect(await read(new Request(address, { method: 'PUT' }))).toBe('ana');
  await expect(read(address, { ignoreMethod: true })).rejects.toThrow('ignoreMethod option not supported');
});

it('keeps one reply for each address, whole, across runs', async () => {
  const before = await startApp().httpCache.open('keeping');
  await Promise.all(['one', 'two'].map((body) => before.put(address, of('ana', body))));
  await device.restart();

  const { httpCache } = startApp();
  const cache = await httpCache.open('keeping');
  const reply = await cache.match(address);
  expect(reply).toMatchObject({ status: 200, url: address });
  expect([await reply?.text(), reply?.headers.get('X-Member')]).toEqual(['two', 'ana']);
  expect((await cache.keys()).map(({ method, url }) => [method, url])).toEqual([['GET', address]]);
  expect(await httpCache.keys()).toContain('keeping');
});

it('finds what an earlier version left in the cache folder, and moves it with the next reply', async () => {
  const older = `${files.folders.cache}/httpcache`;
  const cache = await startApp().httpCache.open('moving');
  await cache.put(address, of('ana'));
  await files.move(`${folder}/moving`, older);
  const left = await files.list(older);
  expect(await (await cache.match(address))?.text()).toBe('ana');
  await cache.put(address, of('bia'));
  expect(await (await cache.match(address))?.text()).toBe('bia');
  expect(await files.list(older)).toHaveLength(left.length - 1);
});

it('misses what the system deleted, puts it anew, and deletes it all the same', async () => {
  const { httpCache } = startApp();
  const cache = await httpCache.open('emptied');
  await cache.put(address, of('ana'));
  await files.remove(folder);
  expect(await cache.match(address)).toBeUndefined();
  await cache.put(address, of('bia'));
  expect(await (await cache.match(address))?.text()).toBe('bia');
  expect(readdirSync(`${folder}/emptied`)).toHaveLength(1);

  await files.remove(folder);
  expect(await httpCache.has('emptied')).toBe(true);
  expect(await httpCache.delete('emptied')).toBe(true);
  expect(await httpCache.has('emptied')).toBe(false);
  expect(await httpCache.delete('emptied')).toBe(false);
});

it('cut anywhere, has the old reply or the new one, with the headers that came with it', async () => {
  let last = 'reply 0';
  await (await startApp().httpCache.open('cut')).put(address, of(last));
  let cuts = 0;
  for (let step = 0, isCut = true; isCut; step += 1) {
    for (const how of ['before', 'half', 'after'] as const) {
      await device.restart();
      const next = `reply ${cuts + 1}`;
      let steps = 0;
      const cache = await startApp().httpCache.open('cut');
      const cut = device.cut(() => (steps++ === step ? how : undefined));
      await Promise.race([cut, cache.put(address, of(next))]);
      await device.restart();
      isCut = steps > step;
      if (!isCut) break;
      cuts += 1;

      const reply = await (await startApp().httpCache.open('cut')).match(address);
      const body = await reply?.text();
      expect([last, next]).toContain(body);
      expect(reply?.headers.get('X-Member')).toBe(body);
      last = String(body);
    }
  }
  expect(cuts).toBeGreaterThan(9);
});

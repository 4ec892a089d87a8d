import { openAs } from './testing/openAs';
import { requestsWithId } from './testing/requests';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

test.each(Object.entries(requestsWithId))('no id leads %s to another address', async (_, create) => {
  const app = await openAs('caio');
  const ask = async (id: string) => {
    app.school.control.clear();
    await Promise.resolve()
      .then(() => app.dispatch(create(id, app)))
      .catch(() => undefined);
    await app.settle();
    return app.school.control.received().map(({ address }) => address);
  };
  const [plain = ''] = await ask('PLAIN');
  expect(plain).toContain('/PLAIN');
  // Before a change is repeated the school is read, and after one that failed.
  const isRead = (address: string) => /\/all-i-have-access|\/homeworks\/h\/helped-mes$/.test(address);
  const change = async (id: string) => (await ask(id)).filter((address) => !isRead(address));
  for (const id of ['', '.', '..']) expect(await change(id)).toEqual([]);
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect([...new Set(await change(id))]).toEqual([plain.replace('PLAIN', encodeURIComponent(id))]);
  }
});

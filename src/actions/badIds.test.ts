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
  // The school is read before a code is used or a change repeated, and after a change that failed.
  const isRead = (address: string) =>
    /\/access-tokens\/multi|\/all-mine|\/all-i-have-access|\/homeworks\/h\/helped-mes$/.test(address);
  const change = async (id: string) => (await ask(id)).filter((address) => !isRead(address));
  const [plain = ''] = await change('PLAIN');
  expect(plain).toContain('/PLAIN');
  for (const id of ['', '.', '..']) expect(await change(id)).toEqual([]);
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect([...new Set(await change(id))]).toEqual([plain.replace('PLAIN', encodeURIComponent(id))]);
  }
});

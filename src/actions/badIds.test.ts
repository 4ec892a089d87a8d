import { uniq } from 'es-toolkit';
import { openAs } from './testing/openAs';
import { requestsWithId } from './testing/requests';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

test.each(Object.entries(requestsWithId))('no id leads %s to another address', async (_, create) => {
  // The tested id is in none of these addresses. The app reads there before it uses the code of an invitation or
  // repeats a change, and after a change that failed.
  const isRead = (address: string) =>
    /\/access-tokens\/multi|\/all-mine|\/all-i-have-access|\/homeworks\/h\/helped-mes$/.test(address);
  const ask = async (id: string) => {
    const app = await openAs('caio');
    app.school.control.clear();
    await Promise.resolve()
      .then(() => app.dispatch(create(id, app)))
      .catch(() => undefined);
    await app.settle();
    const addresses = app.school.control.received().map(({ address }) => address);
    // Some seconds after a change, the app asks the school for it again. Without this logout, that request would count
    // among those of the next id.
    app.dispatch({ type: 'LOGOUT_SUCCESS' });
    return uniq(addresses.filter((address) => !isRead(address)));
  };
  const plain = await ask('PLAIN');
  expect(plain.join()).toContain('/PLAIN');
  for (const id of ['', '.', '..']) {
    // In the query of an address any id is harmless.
    const harmless = plain.filter((address) => !address.includes('/PLAIN')).map((one) => one.replace('PLAIN', id));
    expect(harmless).toEqual(expect.arrayContaining(await ask(id)));
  }
  for (const id of ['a/b', '../x', 'a?b=1', 'a#b', '%2e%2e']) {
    expect(await ask(id)).toEqual(plain.map((address) => address.replace('PLAIN', encodeURIComponent(id))));
  }
});

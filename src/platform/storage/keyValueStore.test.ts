import * as pretend from './keyValueStore';
import * as phone from './keyValueStore.ts';

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

test.each([
  ['pretended', pretend],
  ['phone', phone],
])('the %s store applies what it is told in order', async (_, store) => {
  void store.write('a', 'one');
  void store.merge('tips', { anna: true });
  void store.merge('tips', { bento: true });
  expect(await store.read(['a', 'tips', 'none'])).toEqual({ a: 'one', tips: '{"anna":true,"bento":true}', none: null });
  expect(await store.keys()).toEqual(['a', 'tips']);
  await expect(store.merge('a', { anna: true })).rejects.toThrow();
  await store.remove(['a', 'none']);
  expect(await store.keys()).toEqual(['tips']);
});

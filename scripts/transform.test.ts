jest.mock('@expo/metro-config/build/transform-worker/transform-worker', () => ({
  transform: (_config: object, _root: string, _file: string, data: Buffer) => data.toString(),
}));

test('a packed font knows which icons it has: development builds warn of all others', () => {
  const { transform } = jest.requireActual('./transform');
  const code: string = transform({}, '', '/glyphmaps/Letters.json', Buffer.from('{"star":9733,"star-half":11242}'), {});
  const font = { exports: {} as Record<string, number> };
  new Function('module', code)(font);
  expect(['star', 'half', 'star-half'].filter((name) => name in font.exports)).toEqual(['star', 'star-half']);
  expect(font.exports['star-half']).toBe(11242);
});

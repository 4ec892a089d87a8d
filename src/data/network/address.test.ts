import { path, query } from './address';

test('ids from links and printed codes cannot choose another endpoint', () => {
  expect(path`/syllabi/${'5a25-x_1'}/chapters/${7}`).toBe('/syllabi/5a25-x_1/chapters/7');
  expect(path`/syllabi/${'../me?x#y'}/chapters`).toBe('/syllabi/..%2Fme%3Fx%23y/chapters');
  for (const id of ['', '.', '..']) expect(() => path`/syllabi/${id}/chapters`).toThrow();
});

test('query values are encoded once, and absent ones left out', () => {
  expect(query({ a: 'x&b=2', b: undefined, c: null, d: false })).toBe('?a=x%26b%3D2&c=null&d=false');
  expect(query({ a: undefined })).toBe('');
});

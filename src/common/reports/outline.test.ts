import { outline } from './outline';

test.each([
  ['nothing', undefined, undefined],
  ['ids, numbers and flags', { id: 'a1', chapterIds: ['c1', 'c2'], page: 3, isNew: null }, 'as it is'],
  ['what the app itself says', { context: 'Made x anew', kind: 'exam', initialTab: 'content' }, 'as it is'],
  [
    'a text',
    { comment: 'Tenho medo', names: ['Ana', 'Bia'] },
    { comment: '<10 letters>', names: ['<3 letters>', '<3 letters>'] },
  ],
  [
    'a text where an id is due',
    { id: 'ana@escola.br', userId: 'Ana Lima' },
    { id: '<13 letters>', userId: '<8 letters>' },
  ],
  ['an address', { uri: 'https://ana@a.br:80/laudo.pdf?x=1' }, { uri: 'https://a.br:80' }],
  ['a file', { localUri: 'file:///data/Laudo do Davi.jpg' }, { localUri: '<30 letters>' }],
  [
    'what opens an account',
    { code: 1234, accessToken: 'x', password: ['x'] },
    { code: '<secret>', accessToken: '<secret>', password: '<secret>' },
  ],
  [
    'what opens a file',
    { fileId: '1Ab', attachments: [{ type: 'google_drive_file', file_id: '1Ab' }], fileIds: ['1Ab'] },
    { fileId: '<secret>', attachments: [{ type: 'google_drive_file', file_id: '<secret>' }], fileIds: '<secret>' },
  ],
  [
    'a function and an error',
    { onClose() {}, cause: new TypeError('Ana') },
    { onClose: '<function>', cause: 'TypeError' },
  ],
])('of %s only what is harmless is told', (_, value, expected) =>
  expect(outline(value)).toEqual(expected === 'as it is' ? value : expected),
);

test('a loop and a whole book come to an end', () => {
  const loop: { self?: object } = {};
  loop.self = loop;
  let looked = 0;
  const book = Array.from({ length: 10_000 }, () => ({
    get page() {
      looked++;
      return 1;
    },
  }));
  expect(JSON.stringify(outline({ loop }))).toContain('{"self":{"self":');
  outline({ book });
  expect(looked).toBeLessThan(300);
});

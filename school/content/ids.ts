import { createHash } from 'node:crypto';

// Ids grow from the words of the sample files, so that they stay the same from build to build.

const hash = (...words: string[]) => createHash('md5').update(words.join('\n')).digest('hex');

/** 24 hexadecimal digits, as most records have. */
export const hexId = (...words: string[]) => hash(...words).slice(0, 24);

/** A long number in a text, as organisations, tags and memberships have. */
export const numberId = (...words: string[]) =>
  `5${(BigInt(`0x${hash(...words)}`) % 10n ** 15n).toString().padStart(15, '0')}`;

/** Five runs joined by "-": devices drop stored answers to questions whose id looks otherwise. */
export const questionId = (...words: string[]) =>
  hash(...words).replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');

/** As Google names files, and as nothing else is named here. */
export const driveId = (...words: string[]) => `1${hash('drive', ...words)}`;

export const versionOf = (text: string | Uint8Array) => createHash('md5').update(text).digest('hex');

import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { drawPng } from './pictures';
import { type Row, sampleFolder } from './tables';

const fileOf = (name: string) => join(sampleFolder, 'pictures', `${name}.svg`);

/** The address of a drawing that stands for a photo of somebody in the school. */
export const pictureAddress = (row: Row, name: string): string =>
  existsSync(fileOf(name)) ? `school://cdn/pictures/${name}.png` : row.fail(`there is no picture "${name}"`);

export const samplePicture = (name: string): Uint8Array | null =>
  /^[\w-]+$/.test(name) && existsSync(fileOf(name))
    ? drawPng(readFileSync(fileOf(name), 'utf8'), 1200, `school/sample/pictures/${name}.svg`)
    : null;

/** A film of the school, by its file's name. */
export const sampleFilm = (file: string): Uint8Array | null => {
  const path = join(sampleFolder, 'films', file);
  return /^[\w-]+\.mp4$/.test(file) && existsSync(path) ? readFileSync(path) : null;
};

/** The names of all drawings that stand for photos. */
export const samplePictures = (): string[] =>
  readdirSync(join(sampleFolder, 'pictures')).map((file) => file.replace(/\.svg$/, ''));

import { strToU8, zipSync } from 'fflate';

import type { BookChapter } from './books';
import { filesOf } from './bundles';
import { hexId } from './ids';

/** Changes with every version; devices read the time at its front. */
export const archiveName = ({ chapter }: BookChapter): string =>
  `${chapter.updated_at.slice(0, 19).replaceAll(':', '-')}_${chapter.version_id}.zip`;

/** All who use a device share its archives. Solutions are left out: only people who may see them fetch them apart. */
const leaveOutSolutions = (key: string, value: unknown) =>
  key === 'solution' ? [] : key === 'correct_choice_id' ? undefined : value;

export const packChapter = ({ chapter, file }: BookChapter, toJson: (value: unknown) => string): Uint8Array => {
  const content = JSON.parse(JSON.stringify(chapter, leaveOutSolutions));
  const files = filesOf(content).map((name) => [`static/${name}`, file(name) ?? new Uint8Array()] as const);
  const _checks = Object.fromEntries(files.map(([path, { length }]) => [path, { size: length }]));
  const entries = {
    'chapter.json': strToU8(toJson({ _checks, ...content })),
    ...Object.fromEntries(files.map(([path, bytes]) => [path, [bytes, { level: 0 }] as const])),
  };
  // With the present time in it, each request would get other bytes.
  return zipSync(entries, { mtime: chapter.updated_at });
};

/** What authors change in a chapter: gets the JSON of the chapter, and of each exercise by itself. */
export type Correct = (json: string) => string;

/** The chapter as its authors publish it again, an hour later. */
export const nextEdition = (old: BookChapter, correct: Correct = (json) => json): BookChapter => {
  const edit = <T>(record: T): T => JSON.parse(correct(JSON.stringify(record)));
  const { display_name, updated_at, version_id } = old.chapter;
  const later = new Date(Date.parse(updated_at) + 3_600_000).toISOString();
  const chapter = {
    ...old.chapter,
    display_name: `${display_name} (nova edição)`,
    updated_at: `${later.slice(0, 19)}Z`,
    version_id: hexId(version_id, 'next'),
  };
  const exercises = new Map([...old.exercises].map(([name, exercise]) => [name, edit(exercise)]));
  return { ...old, chapter: edit(chapter), exercises, earlier: [...old.earlier, old.chapter] };
};

import type { SyllabusInterval } from '@/model/records/syllabus';

export type Nothing = Record<never, never>;
export type Failed = { error: unknown };

/** With the interval that was selected when the write was made: what is kept by interval lies under its name. */
export type InInterval = { params: { syllabusInterval: SyllabusInterval } };

export const byInterval = ({ syllabusInterval }: InInterval['params']) => syllabusInterval.displayName;

import type { SyllabusInterval } from '@/model/records/syllabus';

export type Nothing = Record<never, never>;
export type Failed = { error: unknown };

/** The interval that an action is about: some lists are stored under its name. */
export type InInterval = { params: { syllabusInterval: SyllabusInterval } };

export const byInterval = ({ syllabusInterval }: InInterval['params']) => syllabusInterval.displayName;

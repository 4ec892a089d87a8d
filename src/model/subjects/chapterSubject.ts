import type { Classifications } from '@/model/records/chapter';
import type { SubjectData } from '@/model/records/syllabus';
import { defaultSubjectColors } from './knownSubjects';

type SubjectsById = Readonly<Record<string, SubjectData>>;

/** The first known subject among all the ids by which the chapter is classified. */
export function getSubjectIdFromClassifications(
  subjectsById: SubjectsById,
  classifications: Classifications | null | undefined,
) {
  return Object.values(classifications ?? {})
    .flatMap((ids) => Object.values(ids ?? {}))
    .find((id): id is string => typeof id === 'string' && id in subjectsById);
}

/** Adds the subject to a copy of the chapter. If the subject is unknown, the copy gets the default colours. */
export function addSubject<T extends { classifications?: Classifications | null }>(
  subjectsById: SubjectsById,
  chapter: T,
): T & { subject: SubjectData } {
  const id = getSubjectIdFromClassifications(subjectsById, chapter.classifications);
  return { ...chapter, subject: (id && subjectsById[id]) || { ...defaultSubjectColors, id: '' } };
}

import { groupBy, uniq } from 'es-toolkit';
import { keyById } from '@/common/keyById';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';

/** The chapters that the syllabi plan, book by book: a chapter that is planned from two books comes twice. */
export const getPlannedDescriptions = <Description extends { id: string }>(
  syllabi: readonly Pick<Syllabus, 'collectionId' | 'periods'>[],
  collections: Readonly<Record<string, { chapterDescriptions: readonly Description[] }>>,
) =>
  Object.entries(groupBy(syllabi, ({ collectionId }) => collectionId)).flatMap(([collectionId, ofBook]) => {
    const byId = keyById(collections[collectionId]?.chapterDescriptions ?? []);
    return uniq(ofBook.flatMap(getSyllabusChapterIds)).flatMap((id) => byId[id] ?? []);
  });

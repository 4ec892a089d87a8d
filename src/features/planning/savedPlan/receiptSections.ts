import type { ChapterDescription } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { createKeys } from '@/model/syllabi/chapterPlans';
import { getPeriodName } from '@/model/syllabi/planningRows';

export type DescriptionsById = Readonly<Partial<Record<string, Pick<ChapterDescription, 'title' | 'thematicUnit'>>>>;

/** The periods with all their chapters, even if the book no longer has them. Chapter numbers run through the year. */
export function getReceiptSections(syllabus: Pick<Syllabus, 'periods'>, descriptionsById: DescriptionsById) {
  const getKey = createKeys();
  let chapterNumber = 0;
  return syllabus.periods.map(({ chapterPlans }, index) => ({
    name: `${index + 1}º ${getPeriodName(syllabus)}`,
    data: chapterPlans.map(({ chapterId, duration }) => {
      chapterNumber += 1;
      const description = descriptionsById[chapterId];
      return {
        key: getKey(chapterId),
        chapterNumber,
        duration,
        thematicUnit: description?.thematicUnit?.name,
        title: description?.title ?? 'Título indisponível',
      };
    }),
  }));
}

export type ReceiptSection = ReturnType<typeof getReceiptSections>[number];
export type ReceiptChapter = ReceiptSection['data'][number];

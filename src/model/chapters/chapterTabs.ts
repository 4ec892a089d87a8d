import type { ChapterSummary } from '@/model/records/studentGroup';
import {
  getChapterExtraContentCount,
  getChapterHomeworkAndAssignmentCount,
  getChapterHomeworkCount,
} from '@/model/syllabi/chapterProgressUtils';
import type { User } from '../models/User';

const tabKeys = ['content', 'homework', 'attachments', 'highlights'] as const;

/** The tabs under a chapter's cover, by the names that screens and links use. */
export type ChapterTabKey = (typeof tabKeys)[number];

/** Always the same list, in the order of the tabs. */
export const getTabKeys = () => tabKeys;

/** In the same order. The icons are those of the community's set. */
export const getPlainTabLabels = (user: User) =>
  [
    { label: 'CONTEÚDO', icon: 'book-open-variant' },
    { label: 'ATIVIDADES', icon: 'calendar-check' },
    { label: 'MATERIAIS', icon: 'inbox' },
    { label: user.isStudent() ? 'MEU ESTUDO' : 'DESTAQUES', icon: 'bookmark' },
  ] as const;

/** What the class has of a chapter, and what the reader marked in it. */
export const getTabsCount = (
  summary: ChapterSummary | null | undefined,
  highlightCount: number | null | undefined,
  classTagIds: string[],
  studentGroupId?: string | null,
) => ({
  attachments: getChapterExtraContentCount(summary, classTagIds, studentGroupId),
  homework: getChapterHomeworkAndAssignmentCount(summary, classTagIds, studentGroupId),
  highlights: highlightCount ?? 0,
});

/** In chapters of the older format: of all classes, and without assignments. The homework is counted as it is listed. */
export const getOlderTabsCount = (
  summary: ChapterSummary | null | undefined,
  highlightCount: number,
  listedHomeworkCount: number | null = getChapterHomeworkCount(summary, null),
) => ({
  attachments: getChapterExtraContentCount(summary, null),
  homework: listedHomeworkCount ?? undefined,
  highlights: highlightCount,
});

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

/** In the order of the tabs. */
export const getTabKeys = () => tabKeys;

/** In the order of the tabs. The icons are those of `MaterialCommunityIcons`. */
export const getPlainTabLabels = (user: User) =>
  [
    { label: 'CONTEÚDO', icon: 'book-open-variant' },
    { label: 'ATIVIDADES', icon: 'calendar-check' },
    { label: 'MATERIAIS', icon: 'inbox' },
    { label: user.isStudent() ? 'MEU ESTUDO' : 'DESTAQUES', icon: 'bookmark' },
  ] as const;

/** The numbers on the tabs: the materials and activities of one class, and the highlights that the reader can see. */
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

/** For chapters of the older format: their tabs count the materials and homework of all classes, and no assignments. */
export const getOlderTabsCount = (
  summary: ChapterSummary | null | undefined,
  highlightCount: number,
  listedHomeworkCount: number | null = getChapterHomeworkCount(summary, null),
) => ({
  attachments: getChapterExtraContentCount(summary, null),
  homework: listedHomeworkCount ?? undefined,
  highlights: highlightCount,
});

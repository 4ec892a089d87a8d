/*
 * Decides which tabs a class offers and which one it opens at. The index from `getInitialTabIndex`
 * is valid only for the very list passed to it, as the positions depend on role and flag.
 */
import type { TabSelectorTab } from '@/kit/lists/TabSelector';

export type ClassTabKey = 'syllabus-feed' | 'content' | 'activities-overview' | 'teacher-overview';
type ClassTab = TabSelectorTab & { key: ClassTabKey };

const content = { key: 'content', title: 'Conteúdo' } as const;
const tabs = [
  { key: 'syllabus-feed', title: 'Mural' },
  content,
  { key: 'activities-overview', title: 'Atividades' },
] as const;
const followUp = { key: 'teacher-overview', title: 'Acompanhar' } as const;

/** The tabs at which a class can be opened. With the key of another tab it opens at the first one. */
const finalSegmentTabKeys: readonly string[] = ['syllabus-feed', 'content', 'teacher-overview'];

const containerStyle = { justifyContent: 'center', minWidth: 150 } as const;

/**
 * The content-only flag outweighs the role. Otherwise students get three tabs and teachers a
 * fourth.
 */
export const getClassTabs = (offer: { isStudent: boolean; showContentOnly: boolean }): ClassTab[] =>
  (offer.showContentOnly ? [content] : [...tabs, ...(offer.isStudent ? [] : [followUp])]).map((tab) => ({
    ...tab,
    containerStyle,
  }));

/**
 * A key that isn't found gives -1, which `Math.max` turns into 0. "teacher-overview" gives 3 for a
 * teacher but 0 for a student.
 */
export const getInitialTabIndex = (offered: readonly ClassTab[], key = '') =>
  Math.max(
    0,
    offered.findIndex((tab) => finalSegmentTabKeys.includes(key) && tab.key === key),
  );

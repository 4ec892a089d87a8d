import { createContext, type ReactNode } from 'react';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';

/** What the home gives to every tab that another area draws. */
interface HomeTab {
  navigator: ScreenNavigator;
  isTabActive: boolean;
  /** The home's frame names the tab: it draws no title of its own. */
  showNewNavigationLayout: boolean;
}

export type HomeBodyName = 'student-groups' | 'portfolio' | 'profile';

/** What the overview of a class gives to every tab. */
interface ClassTab {
  navigator: ScreenNavigator;
  isTabActive: boolean;
  syllabusId: string;
  studentGroupId?: string | null;
  studentGroupTags?: TagData[];
}

/** For a list under a header that follows the scrolling. */
interface UnderHeader {
  scrollableViewProps?: ScrollableViewProps;
}

/** What one area draws inside a screen of another, and what it is given there. */
export interface BodyProps extends Record<HomeBodyName, HomeTab> {
  'syllabus-feed': ClassTab;
  /** Of one chapter, when it is given. */
  'student-activities': ClassTab & UnderHeader & { chapterId?: string; referrer?: string };
  'teacher-activities': ClassTab & UnderHeader & { chapter?: Chapter };
  'student-chapter-materials': UnderHeader & { chapterId: string; syllabusId: string };
  'teacher-chapter-materials': UnderHeader & {
    chapterId: string;
    syllabusId: string;
    isIntervalCurrent: boolean;
    primaryColor: string;
    studentGroupId?: string | null;
  };
  /** For chapters of the older format. */
  'student-chapter-homework': UnderHeader & { chapterId: string; syllabusId: string };
  'teacher-chapter-homework': UnderHeader & {
    chapter: Chapter;
    syllabus: Syllabus;
    primaryColor: string;
    secondaryColor: string;
  };
  'teacher-overview': ClassTab & { navigateToActivitiesTab(): void };
}

export type BodyName = keyof BodyProps;

/** Each loads its file on the first visit. */
export type Bodies = { readonly [Name in BodyName]: () => Promise<(props: BodyProps[Name]) => ReactNode> };

/** All of them in the app; a test gives those that it needs. */
export const BodiesContext = createContext<Partial<Bodies>>({});

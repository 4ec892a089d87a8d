import { createContext, type ReactNode } from 'react';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';

/** What the home gives to every tab that another folder of `src/features` draws. */
interface HomeTab {
  navigator: ScreenNavigator;
  isTabActive: boolean;
  /** True where the home's frame shows the tab's title: then the tab draws none. */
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

/** What one folder of `src/features` draws inside a screen of another, and what it is given there. */
export interface BodyProps extends Record<HomeBodyName, HomeTab> {
  'syllabus-feed': ClassTab;
  /** The activities of one chapter where `chapterId` is given, otherwise those of the whole syllabus. */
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
  /** For chapters of the older format, which have no `cardDivisions`. */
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

/** For each name, a function that loads the file of the body. It is called on the first visit. */
export type Bodies = { readonly [Name in BodyName]: () => Promise<(props: BodyProps[Name]) => ReactNode> };

/** The app gives all bodies, a test only those that it needs. */
export const BodiesContext = createContext<Partial<Bodies>>({});

import type { SegmentGroup } from '@/kit/contexts/SegmentContext';
import type { HomeRouteTab } from '../chrome/HomeRouteTab';
import { profileTab } from '../chrome/profileTab';

export type StudentTabKey = 'studentWeek' | 'student-groups' | 'homework' | 'portfolio' | 'profile';
type StudentTab = HomeRouteTab<StudentTabKey>;

const studentWeek: StudentTab = { key: 'studentWeek', title: 'Minha Semana', iconName: 'map' };
const studentGroups: StudentTab = { key: 'student-groups', title: 'Matérias', iconName: 'book-open-variant' };
const portfolio: StudentTab = { key: 'portfolio', title: 'Portfólio', iconName: 'image-multiple' };

interface Offer {
  segment: SegmentGroup;
  /** Whether the selected interval has a syllabus. */
  hasContent: boolean;
  isFromCurrentYear: boolean;
  /** Null while nobody knows it. */
  homeworkNotificationCount: number | null;
}

export function getStudentTabs(offer: Offer): StudentTab[] {
  if (offer.segment === 'initial') return offer.isFromCurrentYear ? [portfolio, profileTab] : [profileTab];
  if (!offer.hasContent) return [studentGroups, profileTab];
  const homework: StudentTab = {
    key: 'homework',
    title: 'Atividades',
    iconName: 'calendar-check',
    badgeCount: offer.homeworkNotificationCount ?? 0,
  };
  return [studentWeek, studentGroups, homework, profileTab];
}

import type { User } from '@/model/models/User';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { Platform } from '@/platform/Platform';
import { isSyllabusIntervalFuture } from './intervals';

/** Teachers see only a preview of a chapter until the interval starts. Coordinators always do on phones and tablets. */
export function getChapterScreenName(
  interval: SyllabusInterval | null | undefined,
  user: User,
  isFullOverviewEnabledForCoordinators: boolean,
) {
  const hasStarted = Boolean(interval) && !isSyllabusIntervalFuture(interval);
  const isWhole =
    user.isStudent() ||
    (hasStarted && user.isTeacher()) ||
    (hasStarted && user.isCoordinator() && isFullOverviewEnabledForCoordinators && Platform.OS === 'web');
  return isWhole ? 'ChapterOverview' : 'PreviewChapterVersionOverview';
}

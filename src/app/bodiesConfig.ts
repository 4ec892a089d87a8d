import type { Bodies } from '@/ui/BodiesContext';

/** What areas draw inside the screens of others, which may not import them. */
export const bodiesConfig: Bodies = {
  profile: () => import('@/features/accounts/profile/ProfileViewScene').then((file) => file.ProfileViewScene),
  'student-groups': () =>
    import('@/features/studentGroups/index/StudentGroupIndexScene').then((file) => file.StudentGroupIndexScene),
  'student-activities': () =>
    import('@/features/studentActivities/lists/StudentGroupStudentActivityListContainer').then(
      (file) => file.StudentGroupStudentActivityListContainer,
    ),
  'student-chapter-homework': () =>
    import('@/features/studentActivities/lists/StudentChapterHomeworksScene').then(
      (file) => file.StudentChapterHomeworksScene,
    ),
};

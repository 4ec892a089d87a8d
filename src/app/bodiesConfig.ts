import type { Bodies } from '@/ui/BodiesContext';

/** What one folder of `src/features` draws inside a screen of another: these folders may not import each other. */
export const bodiesConfig: Bodies = {
  profile: () => import('@/features/accounts/profile/ProfileViewScene').then((file) => file.ProfileViewScene),
  portfolio: () => import('@/features/portfolio/posts/OwnPortfolio').then((file) => file.OwnPortfolio),
  'student-groups': () =>
    import('@/features/studentGroups/index/StudentGroupIndexScene').then((file) => file.StudentGroupIndexScene),
  'syllabus-feed': () =>
    import('@/features/studentGroups/feed/SyllabusFeedScene').then((file) => file.SyllabusFeedScene),
  'student-activities': () =>
    import('@/features/studentActivities/lists/StudentGroupStudentActivityListContainer').then(
      (file) => file.StudentGroupStudentActivityListContainer,
    ),
  'student-chapter-materials': () =>
    import('@/features/materials/chapter/StudentAttachmentIndex').then((file) => file.StudentAttachmentIndex),
  'teacher-chapter-materials': () =>
    import('@/features/materials/chapter/TeacherChapterAttachmentsScene').then(
      (file) => file.TeacherChapterAttachmentsScene,
    ),
  'student-chapter-homework': () =>
    import('@/features/studentActivities/lists/StudentChapterHomeworksScene').then(
      (file) => file.StudentChapterHomeworksScene,
    ),
  'teacher-activities': () =>
    import('@/features/teacherActivities/list/StudentGroupTeacherActivityListContainer').then(
      (file) => file.StudentGroupTeacherActivityListContainer,
    ),
  'teacher-overview': () =>
    import('@/features/followUp/teacher/TeacherSyllabusStudentGroupOverviewScene').then(
      (file) => file.TeacherSyllabusStudentGroupOverviewScene,
    ),
  'teacher-chapter-homework': () =>
    import('@/features/teacherActivities/olderChapters/TeacherChapterHomeworksScene').then(
      (file) => file.TeacherChapterHomeworksScene,
    ),
};

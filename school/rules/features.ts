import dayjs from 'dayjs';

import type { School } from '../http';
import type { Membership } from '../state/state';
import type { Feature } from '../wire/people';

const named = (names: string[]): Feature[] => names.map((name) => ({ name }));

/** What the school has switched on. Some flags hide things, and stay off. */
const schoolFeatures = named([
  'accessibility/enable-font-scale',
  'activities-new-interface',
  'classroom-homework-scheduling',
  'continuing-education',
  'correction-tab',
  'curated-videos-section',
  'enable-full-chapter-overview-for-coordinators',
  'enable-student-group-edit-in-user-profile-menu',
  'fully-graded-activity-tag',
  'higher-resolution-images',
  'production-lecture-sections-explanation-tooltips',
  'report-problem-modal',
  'report-problem-phase-2',
  'reuse-teacher-attachments',
  'show-collection-credits',
  'show-export-syllabus-button-in-teacher-planning-screen',
  'student-activity-report-new-interface',
  'support-text',
  'teacher-chapter-rating',
  'videoconference-links',
]);

/** What the demonstration has, mostly features that the school lacks. Some hide things, none shuts coordinators out. */
const demoFeatures = named([
  'continuing-education',
  'correction-tab',
  'disable-profile-editor',
  'initial-segments/portfolio-mobile',
  'practice',
]);

/** In this subject, what a chapter asks is answered on paper. */
const subjectWithoutPractice = 'História';
/** The chapter whose next edition is announced. */
const chapterToCome = 'um-planeta-em-movimento';

export const featuresOf = ({ state, books, now }: School, { organization_id }: Membership): Feature[] => {
  const organization = state.organizations.find((one) => one.id === organization_id);
  if (organization?.configuration_flags.orvana_category === 'demo') return demoFeatures;
  const practised = state.subjects.filter((subject) => subject.name !== subjectWithoutPractice);
  const updated = books.flatMap((book) => book.chapters).filter(({ name }) => name === chapterToCome);
  return [
    ...schoolFeatures,
    { name: 'chapter-exercises-practice', flags: { subject_ids: practised.map((subject) => subject.id) } },
    {
      name: 'scheduled-chapter-update-notification',
      flags: {
        chapter_ids: updated.map(({ chapter }) => chapter.id),
        date: dayjs(now()).add(12, 'day').format('YYYY-MM-DD'),
      },
    },
  ];
};

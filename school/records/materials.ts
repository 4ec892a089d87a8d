import type { Comment, CommentThread, ExtraContent, Highlight, PortfolioPost } from '../wire/materials';
import type { StudyGuideReport, StudyPlan } from '../wire/studyGuide';
import type { BinaryRating } from '../wire/syllabi';
import { activity, attachments } from './activities';
import { exercise } from './exercises';
import { member, studentGroup, tokenRecord } from './people';
import { syllabus } from './syllabi';

const chapterId = '5c1b2d3e4f5a6b7c8d9e0f01';
const organizationId = '5707702298738688';

export const extraContent: ExtraContent = {
  id: '656f55298f1e4b0012aa0050',
  organization_id: organizationId,
  teachers_membership_id: member.member_id,
  student_group_ids: [studentGroup.id],
  chapter_id: chapterId,
  syllabus_id: syllabus.id,
  created_at: '2026-03-02T11:00:00.000Z',
  updated_at: '2026-03-02T11:05:00.000Z',
  text: 'Leiam antes da aula.',
  title: 'Mosaicos',
  attachments,
  viewers_membership_ids: [tokenRecord.membership_id],
  student_extra_content_view: { membership_id: tokenRecord.membership_id },
  teacher_info: { full_name: member.full_name, profile_picture_uri: member.profile_picture_uri },
  tag_ids: [],
  resource_thread_scope_id: '658177498f1e4b0012aa0070',
};

export const comment: Comment = {
  comment_id: '1e8f0a52-77c1-4d3e-8a55-90a7b1c20005',
  resource_thread_scope_id: extraContent.resource_thread_scope_id,
  author_id: tokenRecord.membership_id,
  author_name: 'Bia Teles',
  author_profile_picture_uri: 'https://pictures.example/bia.png',
  text: 'Posso levar um desenho?',
  created_at: '2026-03-03T20:00:00.000Z',
  updated_at: '2026-03-03T20:01:00.000Z',
  deleted: false,
};

export const commentThread: CommentThread = {
  resource_thread: {
    syllabus_id: syllabus.id,
    resource_thread_scope_id: extraContent.resource_thread_scope_id,
    student_group_tag_ids: studentGroup.tag_ids,
    student_group_id: studentGroup.id,
    organization_id: organizationId,
    thread_total_comments: 7,
  },
  comments: [comment],
};

export const portfolioPost: PortfolioPost = {
  id: '659288598f1e4b0012aa0080',
  attachments,
  description: 'Feira de ciências',
  happened_at: '2026-03-03T15:00:00.000Z',
  organization_id: organizationId,
  sender_membership_id: member.member_id,
  student_group_id: studentGroup.id,
  student_membership_ids: [tokenRecord.membership_id],
  syllabus_ids: [syllabus.id],
  title: 'Nosso vulcão',
  visible_for_roles: ['student', 'teacher'],
  created_at: '2026-03-03T16:00:00.000Z',
  updated_at: '2026-03-03T16:10:00.000Z',
  last_updater_membership_id: member.member_id,
};

export const highlight: Highlight = {
  id: '2b9c0a52-77c1-4d3e-8a55-90a7b1c20006',
  membership_id: tokenRecord.membership_id,
  chapter_id: chapterId,
  color: 'green',
  content: '<p>Uma fração é parte de um todo.</p>',
  comment: 'Cai na prova',
  highlighted_part: 'parte de um todo',
  initial_index: 16,
  final_index: 32,
  hashtags: ['prova'],
  shared: true,
  created_at: '2026-03-04T21:00:00.000Z',
  updated_at: '2026-03-04T21:00:00.000Z',
  anchors: [
    {
      chapter_version_id: '5f4e5a6b7c8d9e0f1a2b3c04',
      card_id: '5e3d4f5a6b7c8d9e0f1a2b03',
      box_id: '605f6a7b8c9d0e1f2a3b4c05',
      cell_id: '61607b8c9d0e1f2a3b4c5d06',
    },
  ],
};

export const rating: BinaryRating = {
  type: 'solution_rating',
  key: `${syllabus.id}/${chapterId}/${exercise.exercise_id}/${exercise.questions[0]?.question_id}`,
  rating: true,
  created_at: '2026-03-05T10:00:00.000Z',
  updated_at: '2026-03-05T10:00:00.000Z',
};

export const studyPlan: StudyPlan = {
  id: '66a399698f1e4b0012aa0090',
  start_date: '2026-03-09',
  end_date: '2026-03-13',
  activities_by_week_day: {
    '1': [
      {
        id: '66b4aa798f1e4b0012aa0091',
        chapter_id: chapterId,
        syllabus_id: syllabus.id,
        is_basic_training: true,
        type: 'watch_video',
        week_day: 1,
        exercise_ids: activity.exercise_ids,
        exercise_bundle_etags: activity.exercise_bundle_etags,
        exercise_bundle_uris: activity.exercise_bundle_uris,
        homework_id: activity.id,
        card_id: '5e3d4f5a6b7c8d9e0f1a2b03',
        box_id: '605f6a7b8c9d0e1f2a3b4c05',
        video_options: [
          {
            id: 'v1',
            title: 'Frações',
            description: 'O que é um quarto?',
            url: 'https://videos.example/v1',
            links: [{ name: 'hd', url: 'https://videos.example/v1.mp4' }],
          },
        ],
        is_marked_as_done: true,
        self_assessment_exercise: exercise,
      },
    ],
  },
};

export const studyGuideReport: StudyGuideReport = {
  week_start_date: '2026-03-02',
  week_end_date: '2026-03-06',
  weekly_delivery_rate: { level: 'medium', value: 0.6 },
  weekly_grade_average: { level: 'high', value: 0.82 },
  chapter_performances: [
    {
      chapter_id: chapterId,
      syllabus_id: syllabus.id,
      delivery_rate_level: 'low',
      delivery_rate: 0.3,
      grade_level: 'high',
      grade_average: 0.9,
    },
  ],
  study_plan: studyPlan,
  is_possible_to_create_study_plan: true,
};

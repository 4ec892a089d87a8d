import type {
  Activity,
  ActivityReport,
  Answer,
  DeliveryStatus,
  Feedback,
  HelpedMe,
  ScoringInfo,
} from '../wire/activities';
import type { Attachment } from '../wire/materials';
import { member, studentGroup, tokenRecord } from './people';
import { syllabus } from './syllabi';

const student = tokenRecord.membership_id;
const exerciseId = '5d2c3e4f5a6b7c8d9e0f1a02';
const questionId = '3f0a9c1e-7b52-4c7d-8e11-2a6f5d9b0c01';

export const attachments: Attachment[] = [
  {
    type: 'uri',
    uri: 'https://museum.example/fracoes',
    description: 'Frações em mosaicos',
    site_name: 'Museu',
    image: 'https://museum.example/capa.png',
    title: 'Mosaicos',
  },
  {
    type: 'google_drive_file',
    file_id: '1AbCdEf',
    file_name: 'Roteiro',
    mime_type: 'application/vnd.google-apps.document',
    thumbnail: 'https://drive.example/roteiro.png',
  },
  { type: 'image', image: 'https://pictures.example/quadro.jpg' },
  { type: 'document', uri: 'https://files.example/lista.pdf', filename: 'Lista 1', filetype: 'pdf' },
];

export const activity: Activity = {
  id: '0f7c4f0a-1b1e-4a51-9a58-6d5b5f1a0002',
  access_configuration: 'answers_and_solutions',
  answer_kind: 'text',
  answer_kind_by_exercise_id: { [exerciseId]: 'photo', '5d2c3e4f5a6b7c8d9e0f1a03': null },
  assigned_students: [student],
  assignment_type: 'research',
  attachments,
  author_id: member.member_id,
  chapter_ids: ['5c1b2d3e4f5a6b7c8d9e0f01'],
  created_at: '2026-03-01T18:22:05.120Z',
  end_date: '2026-03-11T23:59:00',
  exercise_ids: [exerciseId, '5d2c3e4f5a6b7c8d9e0f1a03'],
  google_drive_uri: 'https://drive.example/atividade',
  has_exceeded_deadline: false,
  instructions: 'Mostre as contas.',
  intended_situation: 'home',
  is_draft: false,
  is_graded: true,
  points_by_question_id: { [questionId]: 2.5 },
  shuffle_exercises: true,
  start_date: '2026-03-04T07:30:00',
  student_group_id: studentGroup.id,
  syllabus_id: syllabus.id,
  tag_ids: studentGroup.tag_ids,
  title: 'Frações no dia a dia',
  type: 'homework',
  was_assigned_to_whole_class: false,
  exercise_bundle_etags: ['a1b2', 'c3d4'],
  exercise_bundle_uris: [
    {
      '1.0': 'https://cdn.example/1/a.json',
      '2.0': 'https://cdn.example/2/a.json',
      '3.0': 'https://cdn.example/3/a.json',
    },
    {
      '1.0': 'https://cdn.example/1/c.json',
      '2.0': 'https://cdn.example/2/c.json',
      '3.0': 'https://cdn.example/3/c.json',
    },
  ],
  seconds_to_start_date: 0,
  seconds_to_end_date: 86_400,
  seconds_to_solutions_available: 86_400,
  assigned_students_by_delivery_info: { delivered: [student], not_delivered: [] },
};

export const deliveryStatus: DeliveryStatus = {
  activity_id: activity.id,
  membership_id: student,
  active_session_id: '6a0d1c52-51c5-4b0e-9a9b-7f3f0a2b0009',
  created_at: '2026-03-04T08:00:00',
  updated_at: '2026-03-05T19:31:10',
  started_at: '2026-03-04T08:00:00',
  finished_at: '2026-03-05T19:31:10',
  closed_at: '2026-03-11T23:59:00',
};

export const scoringInfo: ScoringInfo = {
  question_count: 2,
  graded_question_count: 1,
  student_homework_grade_sum: 2,
  max_grade_given_graded_questions: 2.5,
};

export const accumulatedScoring = {
  activity_count_accum: 8,
  delivered_activity_count_accum: 6,
  delivered_activity_grade_avg_accum: 0.82,
  graded_activities_count_accumulated: 5,
  reference_date: '2026-03-08',
};

export const answer: Answer & { author: object } = {
  activity_id: activity.id,
  exercise_id: exerciseId,
  question_id: questionId,
  member_id: student,
  choice_id: '4a5b6c7d',
  text_answer: 'Três quartos',
  photo_uris: ['https://pictures.example/resposta.jpg'],
  attachments,
  is_final: true,
  recorded_at: '2026-03-05T22:31:10.004Z',
  author: {
    full_name: 'Bia Teles',
    organization_name: 'Escola do Rio',
    profile_picture_uri: 'https://pictures.example/bia.png',
  },
};

export const feedback: Feedback = {
  activity_id: activity.id,
  student_id: student,
  teacher_id: member.member_id,
  exercise_id: exerciseId,
  question_id: questionId,
  comment: 'Muito bem!',
  grade: '75%',
  published: true,
  created_at: '2026-03-12T13:00:00.000Z',
  updated_at: '2026-03-12T13:00:00.000Z',
};

export const helpedMe: HelpedMe = {
  id: '657066398f1e4b0012aa0060',
  homework_id: activity.id,
  membership_id: student,
  exercise_id: exerciseId,
  card_id: '5e3d4f5a6b7c8d9e0f1a2b03',
};

export const activityReport: ActivityReport = {
  activity_id: activity.id,
  participation_status_by_membership_id: { [student]: 'delivered' },
  statistics: {
    statistics_by_question: {
      [questionId]: { graded_question_count: 1, question_grade_sum: 2, choices: { '4a5b6c7d': 1 } },
    },
    statistics_by_student: { [student]: scoringInfo },
  },
  _embedded: {
    activity,
    answers: [answer],
    feedbacks: [feedback],
    students: [member],
    assigned_students_by_delivery_info: { delivered: [student], not_delivered: [] },
  },
};

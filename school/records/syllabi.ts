import type {
  ChapterProgress,
  ChapterRating,
  ChapterSummary,
  Subject,
  Syllabus,
  SyllabusInterval,
  SyllabusSuggestion,
} from '../wire/syllabi';
import { member, studentGroup } from './people';

const segmentId = '5bf5b4a74b155808a05cbee0';
const collectionId = '62bcce36ff4e1bc34b13191c';

export const syllabus: Syllabus = {
  id: '652b11e98f1e4b0012aa0010',
  display_name: 'Matemática 6° ano',
  year: 2026,
  school_year_id: '5186831213658112',
  collection_id: collectionId,
  main_subject_id: '5a7209bdc1914d3a26cd8001',
  subject_ids: ['5a7209bdc1914d3a26cd8001'],
  base_suggestion_id: '653c22f98f1e4b0012aa0020',
  suggestion_ids: ['653c22f98f1e4b0012aa0020'],
  student_group_ids: [studentGroup.id, '650c5a1d8f1e4b0012aa0003'],
  student_groups: [studentGroup.tag_ids, ['5186831213658112', '5301249811021825']],
  teachers_membership_ids: [member.member_id],
  teachers: [member],
  weekly_classes: 4,
  expected_duration: 160,
  hide_chapter_videos: true,
  google_drive_uri: 'https://drive.example/plano',
  video_conferences: [
    { link: 'conference.example/mat6a', student_group: studentGroup.tag_ids, student_group_id: studentGroup.id },
  ],
  updated_at: '2026-02-20T16:40:00',
  periods: [
    {
      chapter_plans: [
        {
          chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01',
          duration: 6,
          expected_checkout_date: '2026-03-04T07:30:00',
          expected_check_out_date_by_student_group_id: { [studentGroup.id]: '2026-03-06T09:10:00' },
        },
      ],
    },
  ],
};

export const syllabusInterval: SyllabusInterval = {
  display_name: '2026',
  start_date: '2026-01-01T03:00:00.000Z',
  end_date: '2027-01-01T03:00:00.000Z',
  syllabus_ids: [syllabus.id],
  school_year_id: '5186831213658112',
  calendar_year: 2026,
};

export const syllabusSuggestion: SyllabusSuggestion = {
  id: '653c22f98f1e4b0012aa0020',
  display_name: 'Matemática: plano anual',
  collection_id: collectionId,
  subject_id: '5a7209bdc1914d3a26cd8001',
  chapter_durations_by_school_year_id: {
    '5186831213658112': [{ chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01', duration: 6 }],
  },
  program_content_url_by_segment_id: { [segmentId]: 'https://pages.example/programa.pdf' },
};

export const schoolPlannedWeek = {
  id: '654d33098f1e4b0012aa0030',
  organization_id: '5707702298738688',
  school_unit_id: '5161731424780289',
  year: 2026,
  planned_weeks_by_segment_id: { [segmentId]: 40 },
};

export const schoolYearSegment = {
  id: segmentId,
  full_name: 'Ensino Fundamental Anos Finais',
  short_name: 'EF',
  school_year_ids: ['5186831213658112', '5122011567226880'],
};

export const subject: Subject & { initial_segments_overrides: object } = {
  id: '5a7209bdc1914d3a26cd8001',
  name: 'Matemática',
  color: '#2E86DE',
  secondary_color: '#1B4F72',
  knowledge_area: 'Matemática',
  image_by_school_year_segment_id: { [segmentId]: 'https://pictures.example/matematica.png' },
  initial_segments_overrides: { color: '#54A0FF', secondary_color: '#2E86DE' },
  initial_segments_background: 'https://pictures.example/fundo.png',
  initial_segments_icon: 'https://pictures.example/icone.png',
};

export const chapterProgress: ChapterProgress = {
  id: '655e44198f1e4b0012aa0040',
  chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01',
  syllabus_id: syllabus.id,
  tag_ids: studentGroup.tag_ids,
  student_group_id: studentGroup.id,
  check_in_date: '2026-02-23T10:20:00.000Z',
  check_out_date: '2026-03-06T12:10:00.000Z',
};

export const chapterSummary: ChapterSummary = {
  chapter_id: chapterProgress.chapter_id,
  syllabus_id: syllabus.id,
  chapter_progress: [chapterProgress],
  extra_content_ids: ['656f55298f1e4b0012aa0050'],
  assignment_ids: ['0f7c4f0a-1b1e-4a51-9a58-6d5b5f1a0001'],
  homework_ids: ['0f7c4f0a-1b1e-4a51-9a58-6d5b5f1a0002'],
  new_extra_content_ids: ['656f55298f1e4b0012aa0050'],
  chapter_rated: true,
  extra_content_summaries: [{ id: '656f55298f1e4b0012aa0050', tag_ids: [], student_group_ids: [studentGroup.id] }],
  assignment_summaries: [
    {
      id: '0f7c4f0a-1b1e-4a51-9a58-6d5b5f1a0001',
      tag_ids: studentGroup.tag_ids,
      student_group_id: studentGroup.id,
    },
  ],
  homework_summaries: [
    {
      id: '0f7c4f0a-1b1e-4a51-9a58-6d5b5f1a0002',
      tag_ids: studentGroup.tag_ids,
      student_group_id: studentGroup.id,
    },
  ],
};

export const chapterRating: ChapterRating = {
  chapter_id: chapterProgress.chapter_id,
  collection_id: collectionId,
  syllabus_id: syllabus.id,
  comment: 'Bons exemplos com frações.',
  rating: 4,
};

export const previouslyStudiedChapter = { chapter_id: chapterProgress.chapter_id, collection_id: collectionId };

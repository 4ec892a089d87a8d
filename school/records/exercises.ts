import type { Cell, Exercise } from '../wire/chapters';

const cell = (id: string, content: string): Cell => ({ id, type: 'TextCell', content });

export const exercise: Exercise & { organization_id: string; syllabus_id: string } = {
  exercise_id: '5d2c3e4f5a6b7c8d9e0f1a02',
  author_id: 'ahFzfnByYWRvLWpvYW5h',
  chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01',
  chapter_associations: [{ chapter_id: '5c1b2d3e4f5a6b7c8d9e0f01', collection_id: '62bcce36ff4e1bc34b13191c' }],
  context: [cell('6271c0', '<p>Ana cortou a pizza em quatro.</p>')],
  questions: [
    {
      question_id: '3f0a9c1e-7b52-4c7d-8e11-2a6f5d9b0c01',
      type: 'MultipleChoice',
      wording: [cell('6271c1', '<p>Quanto resta sem uma fatia?</p>')],
      solution: [cell('6271c2', '<p>Restam três de quatro.</p>')],
      correct_choice_id: '4a5b6c7d',
      choices: [
        { id: '4a5b6c7d', content: [cell('6271c3', '<p>Três quartos</p>')] },
        { id: '4a5b6c7e', content: [cell('6271c4', '<p>Um quarto</p>')] },
      ],
    },
  ],
  created_at: '2025-10-01T12:00:00.000Z',
  updated_at: '2025-10-02T12:00:00.000Z',
  is_authorial: true,
  editability: 'editable',
  origin: 'Olimpíada',
  year: 2024,
  thinking_routine: 'see_think_wonder',
  organization_id: '5707702298738688',
  syllabus_id: '652b11e98f1e4b0012aa0010',
};

export const exerciseDescription = {
  exercise_id: exercise.exercise_id,
  chapter_id: exercise.chapter_id,
  card: { id: '5e3d4f5a6b7c8d9e0f1a2b03' },
  exclusive: true,
  is_authorial: false,
  origin: 'Olimpíada',
  questions: [{ question_id: '3f0a9c1e-7b52-4c7d-8e11-2a6f5d9b0c01', type: 'MultipleChoice' }],
};

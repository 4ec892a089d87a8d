import type { SegmentGroup } from '@/kit/contexts/SegmentContext';

const likedInitialSegmentsOptions = [
  'Conteúdo',
  'Linguagem',
  'Questões',
  'Atividades extras',
  'Kahoot',
  'Dica para o(a) professor(a)',
  'Rotinas de pensamento',
  'Outro',
];
const likedFinalSegmentsOptions = [
  'Conteúdo',
  'Linguagem',
  'Questões',
  'Práticas ativas',
  'Interatividade',
  'Rotinas de pensamento',
  'Outro',
];

const withMistakes = (options: readonly string[]) =>
  options.flatMap((option) => (option === 'Rotinas de pensamento' ? ['Erros', option] : option));

const dislikedInitialSegmentsOptions = withMistakes(likedInitialSegmentsOptions);
const dislikedFinalSegmentsOptions = withMistakes(likedFinalSegmentsOptions);

const toButtons = (options: readonly string[]) => options.map((option) => ({ id: option, title: option }));

/** The buttons for what is good about a chapter, and for what could be better. */
export const getCriteriaButtons = (segment: SegmentGroup) =>
  segment === 'initial'
    ? { liked: toButtons(likedInitialSegmentsOptions), disliked: toButtons(dislikedInitialSegmentsOptions) }
    : { liked: toButtons(likedFinalSegmentsOptions), disliked: toButtons(dislikedFinalSegmentsOptions) };

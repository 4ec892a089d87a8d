import { colors } from '@/common/styles/colors';

export const suggestedHashtags = [
  { label: 'superimportante', color: colors.BLUE, priority: 1 },
  { label: 'naoentendi', color: colors.RED, priority: 2 },
];
export const suggestedHashtagsTeacher = [
  { label: 'boraestudar', color: colors.BLUE, priority: 1 },
  { label: 'vamospraticar', color: colors.RED, priority: 2 },
];

import { colors } from '@/common/styles/colors';

export const projetosSubjectId = '5a7209bdc1914d3a26cd836a';
export const englishSubjectId = '58582b1be8f1f41cea70687a';
export const defaultSubjectColors = {
  id: 'defaultSubject',
  name: '',
  color: colors.NEUTRAL_DARK,
  secondaryColor: colors.NEUTRAL_XXDARK,
  knowledgeArea: '',
  imageBySchoolYearSegmentId: {},
};

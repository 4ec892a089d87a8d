import type { ImageRequireSource } from 'react-native';
import { colors } from '@/common/styles/colors';
import blank from '@/img/blankAssignmentArt.png';
import directedStudy from '@/img/directedStudyAssignmentArt.png';
import handsOn from '@/img/handsOnAssignmentArt.png';
import research from '@/img/researchAssignmentArt.png';
import type { AssignmentType } from '@/model/records/activity';

export const ASSETS: Record<AssignmentType, ImageRequireSource> = {
  blank,
  'hands-on': handsOn,
  research,
  'directed-study': directedStudy,
};

interface AssignmentTypeInfo {
  titleForTeachers: string;
  titleForStudents: string;
  /** Read by teachers who choose a type. */
  description: string;
  backgroundColor: string;
  titleColor: string;
  descriptionColor: string;
  asset: ImageRequireSource;
}

const onColor = { titleColor: colors.NEUTRAL_LIGHTEST, descriptionColor: colors.NEUTRAL_LIGHTEST };

export const assignmentTypeInfo: Record<AssignmentType, AssignmentTypeInfo> = {
  blank: {
    titleForTeachers: 'Em Branco',
    titleForStudents: 'Trabalho',
    description: 'Crie trabalhos de sua autoria com a finalidade que desejar.',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    titleColor: colors.NEUTRAL_XXDARK,
    descriptionColor: colors.NEUTRAL_XDARK,
    asset: ASSETS.blank,
  },
  'hands-on': {
    titleForTeachers: 'Mão na Massa',
    titleForStudents: 'Mão na Massa',
    description: 'Estimule a criatividade e resolução de problemas com experiências práticas.',
    backgroundColor: colors.FOREST_GREEN,
    ...onColor,
    asset: ASSETS['hands-on'],
  },
  research: {
    titleForTeachers: 'Pesquisa',
    titleForStudents: 'Pesquisa',
    description: 'Desenvolva a busca, análise e interpretação de informações para a produção de conhecimento.',
    backgroundColor: colors.BLUE_TWO,
    ...onColor,
    asset: ASSETS.research,
  },
  'directed-study': {
    titleForTeachers: 'Estudo Dirigido',
    titleForStudents: 'Estudo Dirigido',
    description: 'Incentive a autonomia com orientações que antecipem, aprofundem ou revisem temas.',
    backgroundColor: colors.ORANGE,
    ...onColor,
    asset: ASSETS['directed-study'],
  },
};

const isKnown = (type?: string | null): type is AssignmentType => Object.hasOwn(assignmentTypeInfo, type ?? '');

/** A type that is newer than this app counts as a blank one. */
export const getAssignmentTypeInfo = (type?: string | null) => assignmentTypeInfo[isKnown(type) ? type : 'blank'];

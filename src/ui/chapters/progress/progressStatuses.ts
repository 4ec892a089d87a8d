import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import type { StudentGroup } from '@/model/records/studentGroup';
import { chapterProgressStatus, type ProgressStatus } from '@/model/syllabi/chapterProgressUtils';

const { NOT_STARTED, CHECK_IN, CHECKOUT } = chapterProgressStatus;

export interface GroupWithProgress extends StudentGroup {
  progressStatus: ProgressStatus;
}

interface StatusLook {
  /** The new status that is preselected when the teacher presses a class. */
  next: ProgressStatus;
  row: { icon: GlyphName<'MaterialIcons'>; text: string; action?: string };
  chip: { icon: GlyphName<'MaterialIcons'>; iconSize: number; label: string };
  button: { icon?: GlyphName<'MaterialCommunityIcons'>; label: string; color: string };
}

/** How each status looks on the class's button, in the list of classes, and among those to choose from. */
export const progressStatuses: Record<ProgressStatus, StatusLook> = {
  [NOT_STARTED]: {
    next: CHECK_IN,
    row: { icon: 'adjust', text: 'Capítulo não iniciado', action: 'INICIAR' },
    chip: { icon: 'circle', iconSize: 10, label: 'NÃO INICIADO' },
    button: { icon: 'account-group', label: 'Iniciar com a turma', color: colors.BUTTON_BLUE_MEDIUM },
  },
  [CHECK_IN]: {
    next: CHECKOUT,
    row: { icon: 'done', text: 'Capítulo iniciado', action: 'CONCLUIR' },
    chip: { icon: 'done', iconSize: 30, label: 'INICIAR' },
    button: { label: 'Concluir capítulo', color: colors.BUTTON_BLUE_MEDIUM },
  },
  [CHECKOUT]: {
    next: CHECKOUT,
    row: { icon: 'done-all', text: 'Capítulo concluído' },
    chip: { icon: 'done-all', iconSize: 30, label: 'CONCLUIR' },
    button: { icon: 'check-all', label: 'Capítulo concluído', color: colors.FEEDBACK_POSITIVE_DARK },
  },
};
export const orderedStatuses = [NOT_STARTED, CHECK_IN, CHECKOUT] as const;

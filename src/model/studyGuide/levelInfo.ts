import { colors, StudyGuideColors } from '@/common/styles/colors';
import type { StudyGuideLevel } from '@/model/records/materials';

/** How well a week or a chapter went. The report of a week lists its chapters in this order. */
export const levelInfo: Record<StudyGuideLevel, { title: string; color: string }> = {
  low: { title: 'Precisa estudar mais', color: StudyGuideColors.PINK },
  medium: { title: 'Quase lá', color: StudyGuideColors.YELLOW },
  high: { title: 'Mandou bem!', color: StudyGuideColors.GREEN },
};

export const levels = Object.keys(levelInfo) as StudyGuideLevel[];

export const isLevel = (level?: string | null): level is StudyGuideLevel => levels.some((known) => known === level);

/** The colour of a level on the dark background of the study guide. */
export const getLevelColor = (level?: string | null): string =>
  isLevel(level) ? levelInfo[level].color : colors.NEUTRAL_LIGHTEST;

import { BoxColors, colors, hexToFlatRGB } from '@/common/styles/colors';
import { createBoxStyles } from './createBoxStyles';
import { createFrame } from './createFrame';
import { ActiveLearningActivityTag } from './outlineTags';
import { rounded, roundedIf } from './rounded';

const { ACTIVITY_SALMON, EXERCISE_GREEN } = BoxColors;

export const ActivityFrame = createFrame(
  { group: 'activities', after: 'title', Tag: ActiveLearningActivityTag },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: {
      ...rounded,
      backgroundColor: hexToFlatRGB(ACTIVITY_SALMON, 0.33),
      borderColor: ACTIVITY_SALMON,
      borderWidth: 1,
      paddingHorizontal: giveWay(24),
    },
    names: { gap: 8, paddingVertical: giveWay(24) },
    name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Black', fontSize: grow(24) },
    cells: { ...rounded, backgroundColor: colors.NEUTRAL_LIGHTEST, padding: giveWay(24) },
  })),
);

export const ExerciseFrame = createFrame(
  { group: 'exercisesV2', after: 'title' },
  createBoxStyles(({ grow, giveWay, shrink }) => ({
    frame: { marginHorizontal: shrink(16) },
    header: { ...rounded, backgroundColor: EXERCISE_GREEN, paddingHorizontal: giveWay(24) },
    names: { paddingVertical: 24 },
    name: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Black', fontSize: grow(18) },
    card: {
      ...rounded,
      backgroundColor: colors.NEUTRAL_LIGHTEST,
      borderColor: EXERCISE_GREEN,
      borderWidth: 1,
      marginTop: 4,
    },
    firstCard: { paddingTop: 24 },
  })),
);

export const PracticeFrame = createFrame(
  null,
  createBoxStyles(({ shrink, isBig }) => ({
    frame: { marginHorizontal: 8, paddingVertical: 24 },
    card: {
      ...roundedIf(isBig),
      backgroundColor: colors.NEUTRAL_LIGHTEST,
      borderColor: BoxColors.MAIN_BLUE,
      borderWidth: 1,
      marginTop: 4,
      padding: shrink(24),
    },
  })),
);

import { BoxColors, CellColors, colors } from '@/common/styles/colors';
import { getSafeBorderRadiusStyle } from '@/common/styles/screenUtils';
import { createBoxStyles } from './createBoxStyles';
import { createFrame } from './createFrame';
import { ThinkingRoutineTag } from './outlineTags';
import { rounded, roundedIf } from './rounded';

const { MAIN_BLUE, MAIN_LIGHT_BLUE } = BoxColors;
const { TEACHER_TIP_PINK, TEACHER_TIP_PALE_PINK } = CellColors;

export const HighlightFrame = createFrame(
  null,
  createBoxStyles(({ shrink, isBig }) => ({
    frame: {
      ...roundedIf(isBig),
      backgroundColor: MAIN_LIGHT_BLUE,
      marginHorizontal: 8,
      overflow: 'hidden',
      padding: shrink(24),
    },
  })),
);

export const ColoredHeaderFrame = createFrame(
  { group: 'main', after: 'inline title' },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: { ...rounded, marginHorizontal: 8, overflow: 'hidden' },
    header: { backgroundColor: MAIN_BLUE, paddingHorizontal: 24, paddingVertical: giveWay(8) },
    name: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Black', fontSize: grow(18) },
    after: { fontFamily: 'Lato-Regular' },
    picture: { marginLeft: 24 },
    cells: { backgroundColor: MAIN_LIGHT_BLUE, padding: 24, paddingTop: 16 },
  })),
);

export const BorderedFrame = createFrame(
  { group: 'main', after: 'inline title' },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: {
      ...rounded,
      backgroundColor: MAIN_LIGHT_BLUE,
      borderBottomWidth: 6,
      borderColor: MAIN_BLUE,
      borderTopWidth: 6,
      marginHorizontal: 8,
      overflow: 'hidden',
      paddingBottom: 24,
      paddingHorizontal: giveWay(24),
    },
    header: { marginBottom: 16, paddingVertical: giveWay(8) },
    name: { color: MAIN_BLUE, fontFamily: 'Lato-Black', fontSize: grow(18) },
    after: { fontFamily: 'Lato-Regular' },
    picture: { marginLeft: 24 },
  })),
);

export const RoutineFrame = createFrame(
  { group: 'thinkingRoutine', after: 'title', Tag: ThinkingRoutineTag },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: {
      ...rounded,
      backgroundColor: colors.LIGHT_BLUE,
      borderColor: colors.BLUE_TWO,
      borderWidth: 1,
      marginHorizontal: 8,
      paddingBottom: 24,
      paddingHorizontal: giveWay(24),
    },
    names: { gap: 8, paddingVertical: giveWay(24) },
    name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Black', fontSize: grow(24) },
    picture: { marginLeft: 24 },
    cells: { ...rounded, backgroundColor: colors.NEUTRAL_LIGHTEST, padding: giveWay(24) },
  })),
);

export const TeacherTipFrame = createFrame(
  { group: 'teacherTip', after: 'nothing', beginsWithPicture: true, keepsPicture: true },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: {
      ...getSafeBorderRadiusStyle(16),
      backgroundColor: TEACHER_TIP_PALE_PINK,
      borderColor: TEACHER_TIP_PINK,
      borderTopWidth: 4,
      borderWidth: 1,
      marginHorizontal: 8,
      overflow: 'hidden',
      paddingBottom: 24,
      paddingHorizontal: 16,
    },
    header: { paddingVertical: giveWay(24) },
    name: { color: TEACHER_TIP_PINK, fontFamily: 'Lato-Bold', fontSize: grow(16) },
    picture: { height: grow(22), marginRight: grow(16), width: grow(40) },
  })),
);

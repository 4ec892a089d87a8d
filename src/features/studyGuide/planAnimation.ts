/*
 * Builds a looping drawing of a pencil that writes five coloured lines on a smiling sheet. The
 * table of days sets the place and the first frame of each line, and both the lines and the path
 * of the pencil are derived from it, so they stay in step. Everything after the writing is timed
 * from its last frame.
 */
import { colors, StudyGuideColors } from '@/common/styles/colors';
import {
  animate,
  disc,
  drawn,
  fill,
  line,
  moving,
  polygon,
  smile,
  still,
  stroke,
  tint,
} from '@/kit/media/vectorValues';

const white = tint(colors.NEUTRAL_LIGHTEST);
const ink = tint(colors.BACKGROUND_DARK_PURPLE);

/** How many frames it takes to draw the line of one day. */
const writing = 18;
const lineStart = 7;
/**
 * Each day lies 8.5 lower and starts 26 frames later than the one before. The third has y = 12 +
 * 17 = 29 and start = 12 + 52 = 64, and is finished at frame 82. The pencil then has 8 frames to
 * reach the next line, which starts at 90.
 */
const days = [
  { color: StudyGuideColors.PINK, lineEnd: 32 },
  { color: StudyGuideColors.ORANGE, lineEnd: 23 },
  { color: StudyGuideColors.GREEN, lineEnd: 35 },
  { color: StudyGuideColors.BLUE, lineEnd: 27 },
  { color: StudyGuideColors.LILAC, lineEnd: 31 },
].map((day, index) => ({ ...day, y: 12 + 8.5 * index, start: 12 + 26 * index }));
/**
 * The frame in which the last line is finished: 12 + 104 + 18 = 134. The 4 is the index of the
 * last day, so it must change with the number of days.
 */
const written = 12 + 26 * 4 + writing;

const glad = { s: moving([written + 4, 100, 100], [written + 12, 105, 105], [written + 22, 100, 100]) };
/**
 * The lines and dots swell with the sheet, then fade from frame 166 to 178, before the end at 188.
 */
const cleared = { ...glad, o: moving([written + 32, 100], [written + 44, 0]) };
const plan = days.flatMap(({ color, lineEnd, y, start }) => [
  {
    shapes: [line([lineStart, y], [lineEnd, y]), stroke(3, tint(color)), drawn(start, start + writing)],
    motion: cleared,
  },
  { shapes: [disc([1, y], moving([start - 6, 0, 0], [start + 6, 4.5, 4.5])), fill(tint(color))], motion: cleared },
]);

/**
 * Both parts of the pencil share this path, with [0, 0] as the tip. It ends where it began, at
 * [40, 22], so the loop shows no jump.
 */
const pencilTip = {
  a: still([0, 0]),
  p: moving(
    [0, 40, 22],
    ...days.flatMap(({ y, start, lineEnd }): [number, number, number][] => [
      [start, lineStart, y],
      [start + writing, lineEnd, y],
    ]),
    [written + 20, 40, 22],
  ),
};
const pencil = [
  { shapes: [polygon([0, 0], [1.5, -6], [6, -1.5]), fill(white), stroke(1.5, ink)], motion: pencilTip },
  {
    shapes: [
      polygon([1.5, -6], [16, -20.5], [20.5, -16], [6, -1.5]),
      fill(tint(colors.BRAND_YELLOW)),
      stroke(1.5, ink),
    ],
    motion: pencilTip,
  },
];

/**
 * Listed from front to back. The white page covers the whole area of the lines, so it has to come
 * last.
 */
const sheet = [
  { shapes: [disc([13, -3], 2.4), disc([23, -3], 2.4), fill(ink)] },
  { shapes: [smile([18, 0], 5), stroke(1.3, ink)] },
  { shapes: [line([2, -12], [2, -6]), line([34, -12], [34, -6]), stroke(2.4, white)] },
  { shapes: [polygon([-5, -8], [41, -8], [41, 4], [-5, 4]), fill(tint(colors.VANTEL_ORANGE))] },
  { shapes: [polygon([-5, -8], [41, -8], [41, 53], [-5, 53]), fill(white), stroke(3, white)] },
].map((layer) => ({ ...layer, motion: glad }));

/** A pencil writes a plan, with a line for each day. Then the lines fade, and the animation can begin anew. */
export const planAnimation = animate(written + 54, [...pencil, ...plan, ...sheet]);

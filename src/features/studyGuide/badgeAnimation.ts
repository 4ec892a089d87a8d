import { range } from 'es-toolkit';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import {
  animate,
  disc,
  drawn,
  fill,
  line,
  moving,
  type Point,
  polygon,
  smile,
  stroke,
  tint,
} from '@/kit/media/vectorValues';

const white = tint(colors.NEUTRAL_LIGHTEST);
const ink = tint(colors.BACKGROUND_DARK_PURPLE);
const yellow = tint(colors.BRAND_YELLOW);

const middle: Point = [22, 18];
const around = (degrees: number, distance: number): Point => [
  middle[0] + distance * Math.cos((degrees * Math.PI) / 180),
  middle[1] + distance * Math.sin((degrees * Math.PI) / 180),
];

/** The frame in which the bolt strikes. */
const strike = 34;
const shaken: [frame: number, ...value: number[]][] = [
  [strike + 5, 90, 90],
  [strike + 14, 106, 106],
  [strike + 22, 100, 100],
];
const popping = (from: number) => ({
  s: moving([from, 0, 0], [from + 12, 112, 112], [from + 20, 100, 100], [strike, 100, 100], ...shaken),
});
const striking = {
  o: moving([strike - 12, 0], [strike - 6, 100]),
  s: moving([strike - 12, 240, 240], [strike, 100, 100], ...shaken),
};

const face = [
  {
    shapes: [disc([18.5, 17], 2), disc([25.5, 17], moving([92, 2, 2], [97, 2.4, 0.8], [104, 2, 2])), fill(ink)],
    motion: striking,
  },
  { shapes: [smile([22, 20], 4), stroke(1.1, ink)], motion: striking },
];
const bolt = {
  shapes: [
    polygon([26, 3], [11.5, 20.5], [19.5, 20.5], [17.5, 33], [32.5, 14.5], [24, 14.5]),
    fill(white),
    stroke(2.4, white),
  ],
  motion: striking,
};
const ribbons = {
  shapes: [
    polygon([9, 32], [6, 53], [13, 49.5], [18.5, 55], [22, 36]),
    polygon([35, 32], [38, 53], [31, 49.5], [25.5, 55], [22, 36]),
    fill(tint(colors.VANTEL_PURPLE)),
  ],
  motion: popping(8),
};
const rays = {
  // No rays where the ribbons hang.
  shapes: [
    ...range(-225, 60, 30).map((degrees) => line(around(degrees, 27), around(degrees, 35))),
    stroke(1.6, yellow),
    { ...drawn(strike, strike + 24), s: moving([strike + 8, 0], [strike + 36, 100]) },
  ],
};

const makeBadge = (color: string) => {
  const rosette = {
    shapes: [
      ...range(0, 360, 30).map((degrees) => disc(around(degrees, 19.5), 12)),
      disc(middle, 40),
      fill(tint(color)),
    ],
    motion: popping(0),
  };
  const rim = { shapes: [disc(middle, 38), stroke(1.2, white)], motion: popping(4) };
  const sparks = [
    [-11, 2],
    [55, -4],
    [54, 42],
    [-9, 46],
  ].map(([x = 0, y = 0], index) => ({
    shapes: [
      line([x - 2, y], [x + 2, y]),
      line([x, y - 2], [x, y + 2]),
      stroke(1.6, index % 2 ? tint(color) : yellow),
      drawn(strike + 20 + 8 * index, strike + 40 + 8 * index),
    ],
  }));
  return animate(130, [...face, bolt, rim, rosette, ribbons, rays, ...sparks], 1900);
};

/** One animation for each kind of step. A rosette pops up, and a bolt with a face strikes it and winks. */
export const badgeAnimations = {
  basic: makeBadge(StudyGuideColors.ORANGE),
  complementary: makeBadge(StudyGuideColors.BLUE),
};

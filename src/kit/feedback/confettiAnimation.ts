import { range } from 'es-toolkit';
import { colors } from '@/common/styles/colors';
import { fill, placed, still, tint } from '../media/vectorValues';

const frameRate = 60;
const fallInFrames = 4 * frameRate;

const pieceColors = [
  colors.BRAND_BLUE,
  colors.BRAND_GREEN,
  colors.BRAND_YELLOW,
  colors.BRAND_ORANGE,
  colors.BRAND_RED,
].map(tint);

/** A fraction that looks random, and is the same each time. */
function scatter(seed: number) {
  const value = 10_000 * Math.sin(seed);
  return value - Math.floor(value);
}

/** A value that changes at an even pace, for as long as a piece falls. */
const moving = (start: number, from: number[], to: number[]) => ({
  a: 1,
  k: [
    { t: start, s: from, i: { x: [1], y: [1] }, o: { x: [0], y: [0] } },
    { t: start + fallInFrames, s: to },
  ],
});

function makePiece(index: number, width: number, height: number) {
  const [place = 0, drift = 0, lead = 0, turn = 0] = range(4).map((salt) => scatter(1 + 4 * index + salt));
  const start = (index / 1000) * frameRate;
  const x = place * width;
  return {
    ddd: 0,
    ind: index + 1,
    ty: 4,
    ip: start,
    op: start + fallInFrames,
    st: 0,
    ks: {
      o: still(100),
      // Some pieces begin further above, and come into view later.
      p: moving(start, [x, -20 - lead * height, 0], [x + (drift - 0.5) * 160, height + 20, 0]),
      r: moving(start, [360 * turn], [360 * turn + 1440 * (drift - 0.5)]),
      a: still([0, 0, 0]),
      s: still([100, 100, 100]),
    },
    shapes: [
      {
        ty: 'gr',
        it: [
          { ty: 'rc', p: still([0, 0]), s: still([7, 12]), r: still(1) },
          fill(pieceColors[index % pieceColors.length] ?? []),
          placed,
        ],
      },
    ],
  };
}

/** A Lottie animation of paper that falls through an area of this size. Each millisecond a new piece starts. */
export const makeConfetti = (pieceCount: number, width: number, height: number) => ({
  v: '5.7.0',
  fr: frameRate,
  ip: 0,
  op: fallInFrames + Math.ceil((pieceCount / 1000) * frameRate),
  w: width,
  h: height,
  layers: range(pieceCount).map((index) => makePiece(index, width, height)),
});

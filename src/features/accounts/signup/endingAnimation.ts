import { placed, still } from '@/ui/media/vectorValues';

type Point = [x: number, y: number];

const moving = (...steps: [frame: number, ...value: number[]][]) => ({
  a: 1,
  k: steps.map(([t, ...s]) => ({ t, s, i: { x: [0.3], y: [1] }, o: { x: [0.4], y: [0] } })),
});

/** The tangents are relative to their points. */
const path = (isClosed: boolean, points: [at: Point, before: Point, after: Point][]) => ({
  ty: 'sh',
  ks: still({
    c: isClosed,
    v: points.map(([at]) => at),
    i: points.map(([, i]) => i),
    o: points.map(([, , o]) => o),
  }),
});
const line = (from: Point, to: Point) =>
  path(false, [
    [from, [0, 0], [0, 0]],
    [to, [0, 0], [0, 0]],
  ]);
const stroke = (width: number, color: number[]) => ({
  ty: 'st',
  c: still(color),
  o: still(100),
  w: still(width),
  lc: 2,
  lj: 2,
});
/** Draws the strokes beside it from their start to their end. */
const drawn = (from: number, to: number) => ({
  ty: 'tm',
  s: still(0),
  e: moving([from, 0], [to, 100]),
  o: still(0),
  m: 1,
});

const frames = 150;
const white = [1, 1, 1, 1];
const yellow = [1, 0.76, 0, 1];

/** In the measures of the logo: 44 points wide, its centre at 22, 22. */
const layer = (ind: number, shapes: object[], motion = {}) => ({
  ddd: 0,
  ind,
  ty: 4,
  ip: 0,
  // Past the end, so that the last frame stays.
  op: frames + 1,
  st: 0,
  ks: {
    o: still(100),
    r: still(0),
    p: still([200, 200, 0]),
    a: still([22, 22, 0]),
    s: still([500, 500, 100]),
    ...motion,
  },
  shapes: [{ ty: 'gr', it: [...shapes, placed] }],
});

const book = [
  path(true, [
    [
      [4, 16.5],
      [0, 0],
      [7, -2],
    ],
    [
      [22, 20.5],
      [-4, -4],
      [4, -4],
    ],
    [
      [40, 16.5],
      [-7, -2],
      [0, 0],
    ],
    [
      [40, 34.5],
      [0, 0],
      [-7, -2],
    ],
    [
      [22, 38.5],
      [4, -4],
      [-4, -4],
    ],
    [
      [4, 34.5],
      [7, -2],
      [0, 0],
    ],
  ]),
  line([22, 20.5], [22, 38.5]),
];

const rays = [-160, -125, -90, -55, -20].map((degrees) => {
  const at = (distance: number): Point => [
    22 + distance * Math.cos((degrees * Math.PI) / 180),
    7.5 + distance * Math.sin((degrees * Math.PI) / 180),
  ];
  return line(at(8), at(12));
});

/** A book is drawn, and a sun rises out of it. Lottie, 2.5 seconds. */
export const endingAnimation = {
  v: '5.7.0',
  fr: 60,
  ip: 0,
  op: frames,
  w: 400,
  h: 400,
  layers: [
    layer(1, [...rays, stroke(1.6, yellow), drawn(75, 105)]),
    layer(2, [...book, stroke(3, white), drawn(0, 55)]),
    layer(3, [
      { ty: 'el', p: moving([45, 22, 26], [80, 22, 7.5]), s: moving([45, 0, 0], [80, 9.4, 9.4]) },
      { ty: 'fl', c: still(yellow), o: still(100) },
    ]),
  ],
};

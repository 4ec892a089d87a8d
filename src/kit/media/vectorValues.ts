// What animations in code share, in the terms of Lottie.

export type Point = [x: number, y: number];

export const still = (value: number | object) => ({ a: 0, k: value });
export const moving = (...steps: [frame: number, ...value: number[]][]) => ({
  a: 1,
  k: steps.map(([t, ...s]) => ({ t, s, i: { x: [0.3], y: [1] }, o: { x: [0.4], y: [0] } })),
});

/** The tangents are relative to their points. */
export const path = (isClosed: boolean, points: [at: Point, before: Point, after: Point][]) => ({
  ty: 'sh',
  ks: still({
    c: isClosed,
    v: points.map(([at]) => at),
    i: points.map(([, i]) => i),
    o: points.map(([, , o]) => o),
  }),
});
export const line = (from: Point, to: Point) =>
  path(false, [
    [from, [0, 0], [0, 0]],
    [to, [0, 0], [0, 0]],
  ]);
export const stroke = (width: number, color: number[]) => ({
  ty: 'st',
  c: still(color),
  o: still(100),
  w: still(width),
  lc: 2,
  lj: 2,
});
/** Draws the strokes beside it from their start to their end. */
export const drawn = (from: number, to: number) => ({
  ty: 'tm',
  s: still(0),
  e: moving([from, 0], [to, 100]),
  o: still(0),
  m: 1,
});
/** Ends a group of shapes, which stays where it was drawn. */
export const placed = {
  ty: 'tr',
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
};

/** Lottie of 60 frames a second, on a square of 44 points. The first layer lies on top; each may move as a whole. */
export const animate = (frames: number, layers: { shapes: object[]; motion?: object }[]) => ({
  v: '5.7.0',
  fr: 60,
  ip: 0,
  op: frames,
  w: 400,
  h: 400,
  layers: layers.map(({ shapes, motion }, index) => ({
    ddd: 0,
    ind: index + 1,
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
  })),
});

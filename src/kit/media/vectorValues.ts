// Helpers for animations that are written in code. They give the parts of an animation in the format of Lottie.

export type Point = [x: number, y: number];

/** The colour "#RRGGBB" as Lottie has it. */
export const tint = (hex: string) => [
  ...[1, 3, 5].map((place) => Number.parseInt(hex.slice(place, place + 2), 16) / 255),
  1,
];

export const still = (value: number | object) => ({ a: 0, k: value });
export const moving = (...steps: [frame: number, ...value: number[]][]) => ({
  a: 1,
  k: steps.map(([t, ...s]) => ({ t, s, i: { x: [0.3], y: [1] }, o: { x: [0.4], y: [0] } })),
});

/** `before` and `after` are the tangents of a point, relative to it. */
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
export const polygon = (...corners: Point[]) =>
  path(
    true,
    corners.map((corner) => [corner, [0, 0], [0, 0]]),
  );
export const smile = ([x, y]: Point, width: number) =>
  path(false, [
    [
      [x - width / 2, y],
      [0, 0],
      [width / 4, width / 3],
    ],
    [
      [x + width / 2, y],
      [-width / 4, width / 3],
      [0, 0],
    ],
  ]);
/** A circle. Its `width` is a number, or a value that moves. */
export const disc = (center: Point, width: number | object) => ({
  ty: 'el',
  p: still(center),
  s: typeof width === 'number' ? still([width, width]) : width,
});
export const stroke = (width: number, color: number[]) => ({
  ty: 'st',
  c: still(color),
  o: still(100),
  w: still(width),
  lc: 2,
  lj: 2,
});
export const fill = (color: number[]) => ({ ty: 'fl', c: still(color), o: still(100) });
/** Between two frames, draws the strokes of its group from their start to their end. */
export const drawn = (from: number, to: number) => ({
  ty: 'tm',
  s: still(0),
  e: moving([from, 0], [to, 100]),
  o: still(0),
  m: 1,
});
/**
 * The transform that has to end each group of shapes. By itself it changes nothing. A layer's `motion` replaces some of
 * its entries, to move the layer, or to turn and grow it around its middle.
 */
export const placed = {
  ty: 'tr',
  p: still([22, 22]),
  a: still([22, 22]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
};

interface Layer {
  shapes: object[];
  /** Moves the whole layer: its entries replace those of `placed`. */
  motion?: object;
}

/**
 * A Lottie animation of 60 frames a second. Its layers are drawn on a square of 44 points, with a margin of 18 points
 * on each side. The first layer lies on top. `side` is the size written into the animation; views scale it to fit.
 */
export const animate = (frames: number, layers: Layer[], side = 400) => ({
  v: '5.7.0',
  fr: 60,
  ip: 0,
  op: frames,
  w: side,
  h: side,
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
      p: still([side / 2, side / 2, 0]),
      a: still([22, 22, 0]),
      s: still([side / 0.8, side / 0.8, 100]),
    },
    shapes: [{ ty: 'gr', it: [...shapes, { ...placed, ...motion }] }],
  })),
});

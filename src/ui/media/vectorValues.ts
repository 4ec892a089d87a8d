// What animations in code share, in the terms of Lottie.

export const still = (value: number | object) => ({ a: 0, k: value });

/** Ends a group of shapes, which stays where it was drawn. */
export const placed = {
  ty: 'tr',
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
};

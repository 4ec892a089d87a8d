import type { Size } from './useNaturalSize';

/** Left free below a picture on a big screen. */
const roomBelow = 125;

/** The box of a picture in points: never wider than the picture itself. With `windowHeight` it fits into the window. */
export function fitPicture(natural: Size, containerWidth: number, percentage = 100, windowHeight?: number): Size {
  const width = Math.min((containerWidth * percentage) / 100, natural.width);
  const height = (natural.height * width) / natural.width;
  const limit = windowHeight ? windowHeight - roomBelow : Number.POSITIVE_INFINITY;
  return height > limit ? { width: (width * limit) / height, height: limit } : { width, height };
}

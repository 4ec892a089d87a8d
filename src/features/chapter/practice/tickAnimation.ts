import { colors } from '@/common/styles/colors';
import { animate, disc, drawn, fill, line, moving, type Point, stroke, tint } from '@/kit/media/vectorValues';

const white = tint(colors.NEUTRAL_LIGHTEST);
const green = tint(colors.GREEN);
const yellow = tint(colors.BRAND_YELLOW);

const at = (degrees: number, distance: number): Point => [
  22 + distance * Math.cos((degrees * Math.PI) / 180),
  22 + distance * Math.sin((degrees * Math.PI) / 180),
];
const rays = [-90, -45, 0, 45, 90, 135, 180, 225].map((degrees) => line(at(degrees, 16.5), at(degrees, 20)));

/** A green disc grows, gets its tick, and shines. */
export const tickAnimation = animate(81, [
  { shapes: [line([15, 22.5], [20, 27.5]), line([20, 27.5], [29.5, 17]), stroke(2.8, white), drawn(22, 45)] },
  { shapes: [disc([22, 22], moving([0, 0, 0], [18, 29, 29], [28, 26, 26])), fill(green)] },
  { shapes: [...rays, stroke(1.6, yellow), drawn(40, 66)] },
]);

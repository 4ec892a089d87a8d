import { colors } from '@/common/styles/colors';
import { animate, drawn, fill, line, moving, type Point, path, stroke, tint } from '@/kit/media/vectorValues';

const white = tint(colors.NEUTRAL_LIGHTEST);
const yellow = tint(colors.BRAND_YELLOW);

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

/** A book is drawn, and a sun rises out of it. */
export const endingAnimation = animate(150, [
  { shapes: [...rays, stroke(1.6, yellow), drawn(75, 105)] },
  { shapes: [...book, stroke(3, white), drawn(0, 55)] },
  {
    shapes: [{ ty: 'el', p: moving([45, 22, 26], [80, 22, 7.5]), s: moving([45, 0, 0], [80, 9.4, 9.4]) }, fill(yellow)],
  },
]);

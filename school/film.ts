import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { Resvg } from '@resvg/resvg-js';

import { sampleFolder } from './content/tables';

// Draws a film of the water: FFMPEG=/path/to/ffmpeg node --import tsx school/film.ts gota-no-solo

const picturesASecond = 5;

type Point = [x: number, y: number];

/** Where the drop is in the drawing, and what is said meanwhile: ten seconds each. */
type Scene = { text: string; path: Point[] };

/** Each film shows a drop on its way through a drawing of a chapter, 480 wide. */
const films: Record<string, { drawing: string; height: number; scenes: Scene[] }> = {
  'ciclo-da-agua': {
    drawing: 'o-caminho-da-agua/ciclo.svg',
    height: 394,
    scenes: [
      {
        text: 'Uma gota descansa no mar.',
        path: [
          [330, 310],
          [370, 316],
          [350, 300],
        ],
      },
      {
        text: 'O Sol a aquece: ela evapora e sobe.',
        path: [
          [352, 262],
          [366, 200],
          [296, 108],
        ],
      },
      {
        text: 'No alto faz frio. O vapor se condensa.',
        path: [
          [290, 96],
          [230, 70],
          [160, 84],
        ],
      },
      {
        text: 'As gotas se juntam, pesam e caem.',
        path: [
          [160, 100],
          [150, 150],
          [132, 208],
        ],
      },
      {
        text: 'Pelo rio, a água volta ao mar.',
        path: [
          [132, 214],
          [168, 250],
          [262, 284],
        ],
      },
      {
        text: 'E a viagem começa de novo.',
        path: [
          [270, 290],
          [310, 300],
          [330, 310],
        ],
      },
    ],
  },
  'gota-no-solo': {
    drawing: 'agua-debaixo-da-terra/solo.svg',
    height: 330,
    scenes: [
      {
        text: 'Uma gota de chuva chega ao chão.',
        path: [
          [150, 12],
          [146, 34],
          [142, 62],
        ],
      },
      {
        text: 'Ela desce entre os grãos do solo.',
        path: [
          [142, 92],
          [116, 128],
          [122, 178],
        ],
      },
      {
        text: 'No lençol freático, anda devagar.',
        path: [
          [124, 206],
          [230, 258],
          [312, 226],
        ],
      },
      {
        text: 'Até que alguém a tira do poço.',
        path: [
          [355, 218],
          [350, 140],
          [355, 56],
        ],
      },
    ],
  },
};

const insideOf = (drawing: string): string =>
  readFileSync(join(sampleFolder, 'books/ciencias', drawing), 'utf8')
    .replace(/^<svg[^>]*>/, '')
    .replace(/<\/svg>\s*$/, '');

/** A point of the curve that begins at the first point, bends at the second and ends at the third. */
const along = (path: Point[], part: number, axis: 0 | 1): number => {
  const [from = 0, bend = 0, to = 0] = path.map((point) => point[axis]);
  return (1 - part) ** 2 * from + 2 * part * (1 - part) * bend + part ** 2 * to;
};

const frame = (drawing: string, height: number, scene: Scene, part: number): Uint8Array => {
  const [x, y] = [along(scene.path, part, 0), along(scene.path, part, 1)];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 480 ${height + 46}" font-family="Lato" font-size="18" font-weight="700" fill="#24485E">
    <rect width="480" height="${height + 46}" fill="#1D3A4C"/>${drawing}
    <path transform="translate(${x} ${y})" d="M0 -20 Q18 4 0 14 Q-18 4 0 -20 Z" fill="#1C6FB0" stroke="#FFFFFF" stroke-width="3"/>
    <text x="240" y="${height + 23}" font-size="22" fill="#FFFFFF" text-anchor="middle">${scene.text}</text></svg>`;
  const fontFiles = ['400Regular/Lato_400Regular', '700Bold/Lato_700Bold'].map((font) =>
    join(__dirname, `../node_modules/@expo-google-fonts/lato/${font}.ttf`),
  );
  return new Resvg(svg, { font: { fontFiles, loadSystemFonts: false } }).render().asPng();
};

const draw = async (name: string) => {
  const film = films[name];
  if (!film) throw new Error(`There is no film "${name}", only ${Object.keys(films).join(', ')}`);
  const drawing = insideOf(film.drawing);
  const file = join(sampleFolder, 'films', `${name}.mp4`);
  const input = ['-y', '-loglevel', 'error', '-f', 'image2pipe', '-framerate', String(picturesASecond), '-i', '-'];
  const output = ['-c:v', 'libx264', '-crf', '30', '-pix_fmt', 'yuv420p', '-movflags', '+faststart', file];
  const encoder = spawn(process.env.FFMPEG ?? 'ffmpeg', [...input, ...output], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  for (const scene of film.scenes) {
    const pictures = 10 * picturesASecond;
    for (let at = 0; at < pictures; at += 1) {
      if (!encoder.stdin.write(frame(drawing, film.height, scene, at / pictures))) await once(encoder.stdin, 'drain');
    }
  }
  encoder.stdin.end();
  await once(encoder, 'close');
};

draw(process.argv[2] ?? '');

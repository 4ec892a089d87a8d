/*
 * Draws a face as SVG from a few words and has it turned into PNG. Each word is looked up in the
 * tables of skins, cuts, hair colours and extras, so their order in the look is free. Clothes and
 * background come from a hash of the name instead, which keeps them the same from run to run. A
 * look can be checked beforehand for unknown words, as drawing itself passes over them.
 */
import { versionOf } from './ids';
import { drawPng } from './pictures';

/** From light to dark, named "1" to "6". */
const skins = ['#F8D9C0', '#F0C29C', '#D99E6C', '#B97846', '#8A5430', '#5F3A24'];

/**
 * A word is searched in all tables, so a key here must not also name a cut or an extra.
 */
const hairColors: Record<string, string> = {
  preto: '#231C1E',
  castanho: '#5A3621',
  loiro: '#D3A04C',
  ruivo: '#A8481F',
  grisalho: '#A9A9AD',
};

/**
 * This hair over the forehead and the next are shared by several cuts or meant to match a shape
 * behind the head; a change shows in each cut that uses them.
 */
const fringe = 'M68 112 Q60 50 120 48 Q180 50 172 112 Q166 84 148 78 Q118 92 96 80 Q76 88 68 112 Z';
const parted = 'M68 114 Q60 48 122 48 Q180 50 172 114 Q168 92 138 66 Q108 92 78 94 Z';

/** Hair behind the head, and hair over it. */
const cuts: Record<string, [behind: string, over: string]> = {
  curto: ['', 'M66 110 Q56 46 120 44 Q184 46 174 110 Q170 88 160 80 Q120 90 82 78 Q70 90 66 110 Z'],
  ondulado: ['', 'M64 108 Q48 74 76 58 Q90 34 120 44 Q150 28 168 56 Q192 72 176 108 Q168 84 146 82 Q120 94 98 80 Z'],
  careca: ['', ''],
  longo: ['M60 112 Q54 42 120 42 Q186 42 180 112 L188 194 Q120 214 52 194 Z', parted],
  chanel: ['M58 108 Q56 42 120 42 Q184 42 182 108 L184 156 Q176 168 152 166 H88 Q64 168 56 156 Z', fringe],
  crespo: [
    'M120 20 Q152 10 172 36 Q200 44 196 78 Q210 104 186 124 Q176 150 120 146 Q64 150 54 124 Q30 104 44 78 Q40 44 68 36 Q88 10 120 20 Z',
    'M70 104 Q64 50 92 56 Q106 44 120 54 Q134 44 148 56 Q176 50 170 104 Q152 80 120 82 Q88 80 70 104 Z',
  ],
  coque: [
    'M94 34 A26 26 0 1 1 146 34 A26 26 0 1 1 94 34 Z',
    'M66 112 Q60 46 120 46 Q180 46 174 112 Q166 76 120 74 Q74 76 66 112 Z',
  ],
  rabo: ['M150 50 Q206 44 204 104 Q206 150 182 170 Q188 128 168 100 Z', parted],
  tranças: [
    'M58 104 Q56 42 120 42 Q184 42 182 104 L190 130 L182 148 L190 166 L180 186 L170 196 L162 120 H78 L70 196 L60 186 L50 166 L58 148 L50 130 Z',
    'M66 112 Q58 46 120 46 Q182 46 174 112 Q166 78 122 70 L120 50 L118 70 Q74 78 66 112 Z',
  ],
};

/**
 * Each gets the hair colour, though only beard and moustache use it. Positions are those of the
 * 240 by 240 face, mirrored about x = 120.
 */
const extras: Record<string, (hair: string) => string> = {
  // The lenses share their centres with the eyes in `portrait`, so both must move together.
  óculos: () =>
    '<g fill="#FFFFFF" fill-opacity="0.12" stroke="#33343D" stroke-width="5"><circle cx="98" cy="118" r="18"/><circle cx="142" cy="118" r="18"/><path d="M116 116 h8"/></g>',
  // The second outline lies inside the first, and "evenodd" leaves it open as a gap around the
  // mouth.
  barba: (hair) =>
    `<path fill="${hair}" fill-rule="evenodd" d="M70 122 Q70 176 120 178 Q170 176 170 122 Q162 138 146 134 Q120 126 94 134 Q78 138 70 122 Z M102 146 Q120 158 138 146 Q120 142 102 146 Z"/>`,
  bigode: (hair) =>
    `<path fill="${hair}" d="M96 144 Q104 132 120 136 Q136 132 144 144 Q130 146 120 142 Q110 146 96 144 Z"/>`,
  brincos: () => '<g fill="#F5C343"><circle cx="68" cy="138" r="6"/><circle cx="172" cy="138" r="6"/></g>',
  sardas: () =>
    '<g fill="#A8481F" opacity="0.55"><circle cx="84" cy="134" r="2.5"/><circle cx="92" cy="139" r="2.5"/><circle cx="148" cy="139" r="2.5"/><circle cx="156" cy="134" r="2.5"/></g>',
  tiara: () =>
    '<path d="M74 84 Q120 40 166 84" fill="none" stroke="#E4577A" stroke-width="10" stroke-linecap="round"/>',
};

const shirts = ['#2D6CDF', '#27AE60', '#D35400', '#8E44AD', '#C0392B', '#16A085', '#34495E'];
const grounds = ['#CFE0FA', '#CDEED8', '#FBE0C8', '#E8D6F5', '#F9D5D3', '#CBEDE6', '#FBEBB5'];

/** Why a face cannot be drawn from these words, or null. */
export const unknownFeature = (look: string): string | null => {
  const known = [...skins.keys()].map((at) => String(at + 1));
  const words = [...known, ...Object.keys(cuts), ...Object.keys(hairColors), ...Object.keys(extras)];
  // An empty look, or two blanks in a row, yields the word "", which is returned as unknown.
  // Callers should compare with null, since "" is falsy too.
  return look.split(' ').find((word) => !words.includes(word)) ?? null;
};

/** A drawn face: "4 crespo preto óculos" names skin, cut, hair colour and what else there is to see. */
const portrait = (name: string, look: string): string => {
  const words = look.split(' ');
  // Gives the first word that the table knows; "" matches no key, so the caller's default applies.
  const wordIn = (table: Record<string, unknown>) => words.find((word) => word in table) ?? '';
  // Skins are named from 1 but stored from 0: "4" picks index 3, "#B97846". Without a digit it is
  // skin 3.
  const skin = skins[Number(words.find((word) => /^\d$/.test(word)) ?? 3) - 1];
  const hair = hairColors[wordIn(hairColors)] ?? '#231C1E';
  const [behind, over] = cuts[wordIn(cuts)] ?? ['', ''];
  // Clothes and background only need to differ from person to person.
  const digits = versionOf(name);
  // Six hexadecimal digits make the number: "00000a" is 10, and 10 % 7 picks index 3. Ground and
  // shirt read different digits, so one does not settle the other.
  const choose = (from: readonly string[], at: number) =>
    from[Number.parseInt(digits.slice(at, at + 6), 16) % from.length];
  // Later shapes cover earlier ones, so the order matters: hair behind, clothes, neck, ears, face,
  // hair over it, then eyes. Extras follow the eyes so that glasses lie on top, and the mouth
  // comes last so that a beard cannot hide it.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240">
    <rect width="240" height="240" fill="${choose(grounds, 0)}"/>
    <path d="${behind}" fill="${hair}"/>
    <path d="M34 244 Q36 190 98 184 H142 Q204 190 206 244 Z" fill="${choose(shirts, 6)}"/>
    <path d="M100 150 h40 v34 q-20 24 -40 0 Z" fill="${skin}"/>
    <path d="M100 162 q20 18 40 0 v12 q-20 18 -40 0 Z" opacity="0.14"/>
    <circle cx="69" cy="120" r="11" fill="${skin}"/><circle cx="171" cy="120" r="11" fill="${skin}"/>
    <path d="M70 108 Q70 58 120 58 Q170 58 170 108 Q170 172 120 174 Q70 172 70 108 Z" fill="${skin}"/>
    <path d="${over}" fill="${hair}"/>
    <g fill="#E4577A" opacity="0.18"><circle cx="86" cy="138" r="10"/><circle cx="154" cy="138" r="10"/></g>
    <g fill="#26232A"><circle cx="98" cy="118" r="6"/><circle cx="142" cy="118" r="6"/></g>
    <path d="M88 103 q10 -6 19 -1 M133 102 q9 -5 19 1" fill="none" stroke="${hair}" stroke-width="5" stroke-linecap="round"/>
    ${words.map((word) => extras[word]?.(hair) ?? '').join('')}
    <path d="M104 147 Q120 160 136 147" fill="none" stroke="#26232A" stroke-width="5" stroke-linecap="round"/>
  </svg>`;
};

/** The face of somebody in the sample, as big as a phone shows it. */
export const drawPortrait = (name: string, look: string): Uint8Array => drawPng(portrait(name, look), 240, name);

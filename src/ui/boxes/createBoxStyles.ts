import { getLettersScale } from '@/common/styles/getLettersScale';
import { isBigScreen, isSmallerThanIPhone6 } from '@/common/styles/screenUtils';
import { type NamedStyles, type PlainStyles, styleSheet } from '@/common/styles/styleSheet';

/** What a size becomes with larger letters. */
interface Sizes {
  grow(size: number): number;
  /** For the names of boxes in the older layout. On phones they grow up to a limit only: larger ones would not fit. */
  growSome(size: number): number;
  /** On phones the size shrinks as the letters grow. */
  giveWay(size: number): number;
  /** The size shrinks as the letters grow, on every screen. */
  shrink(size: number): number;
  isBig: boolean;
  /** True only on phones. */
  hasLargeLetters: boolean;
  /** True on the narrowest phones. */
  isSmall: boolean;
}

const times = (scale: number) => (size: number) => Math.floor(size * scale) || 1;

/** One style sheet for each size of letters. */
export function createBoxStyles<Styles extends NamedStyles<Styles>>(
  describe: (sizes: Sizes) => Styles & NamedStyles<Record<string, unknown>>,
) {
  const sheets = new Map<string, PlainStyles<Styles>>();
  return (scale: number): PlainStyles<Styles> => {
    const isBig = isBigScreen();
    const isSmall = isSmallerThanIPhone6();
    const letters = getLettersScale(scale);
    const key = `${scale} ${letters} ${isBig} ${isSmall}`;
    const known = sheets.get(key);
    if (known) return known;
    const sheet = styleSheet.create<Styles>(
      describe({
        grow: times(scale),
        // On phones names become 1.5 times as large at most. The system enlarges this size again: hence the division.
        growSome: times(isBig ? scale : (scale * Math.min(letters, 1.5)) / letters),
        giveWay: times(isBig ? 1 : 1 / letters),
        shrink: times(1 / letters),
        isBig,
        hasLargeLetters: !isBig && letters > 1,
        isSmall,
      }),
    );
    sheets.set(key, sheet);
    return sheet;
  };
}

/** For the `web` part of styles: phones cut and wrap texts by themselves. */
export const SINGLE_LINE_ELLIPSIS = { whiteSpace: 'nowrap', overflow: 'hidden', textOverflow: 'ellipsis' };

export const LONG_WORDS_WRAP = {
  overflowWrap: 'break-word',
  wordWrap: 'break-word',
  hyphens: 'auto',
  '-ms-hyphens': 'auto',
  '-moz-hyphens': 'auto',
  '-webkit-hyphens': 'auto',
};

export const CARD_SCALE_UP_VALUE = 1.03;

/** Cuts a text after so many lines. `lineHeight` is a number of pixels; with any other value there is no style. */
export const multilineEllipsis = ({ numberOfLines, lineHeight }: { numberOfLines: number; lineHeight?: unknown }) =>
  typeof lineHeight === 'number'
    ? {
        overflow: 'hidden',
        textOverflow: 'ellipsis',
        display: '-webkit-box',
        '-webkit-box-orient': 'vertical',
        '-webkit-line-clamp': `${numberOfLines}`,
        lineHeight: `${lineHeight}px`,
        maxHeight: lineHeight * numberOfLines,
      }
    : {};

/** Keeps a box without content in its proportions. */
export const aspectRatioToPadding = (ratio: { aspectRatioWidth: number; aspectRatioHeight: number }) => ({
  paddingBottom: `${(ratio.aspectRatioHeight / ratio.aspectRatioWidth) * 100}%`,
});

import { sumBy } from 'es-toolkit';
import { cleanHtml } from '@/common/htmlUtils';
import type { ImageCell, Paragraph } from '@/model/records/chapter';

type Size = { width: number; height: number };

const lengthOf = ({ content }: Paragraph) => cleanHtml(content).length;

/** A caption has lines of 20 points, with 5 points for each letter. */
const estimateCaptionHeight = ({ subtitle }: Pick<ImageCell, 'subtitle'>, width: number) =>
  subtitle ? 20 * Math.ceil((subtitle.length * 5) / width) : 0;

/**
 * How many paragraphs stand beside a picture; the rest goes below it. The first always stands beside it, a further one
 * unless its middle would be far below the caption. `column` is the size of the whole text in a column as wide as the
 * picture.
 */
export function divideParagraphs(
  paragraphs: readonly Paragraph[],
  picture: Pick<ImageCell, 'subtitle'>,
  natural: Size,
  column: Size,
): number {
  const pictureHeight = (column.width * natural.height) / natural.width;
  if (column.height <= pictureHeight) return paragraphs.length;

  const share = (pictureHeight + estimateCaptionHeight(picture, column.width)) / column.height;
  const budget = 1.2 * sumBy(paragraphs, lengthOf) * share;
  let total = 0;
  const under = paragraphs.findIndex((paragraph, index) => {
    const length = lengthOf(paragraph);
    const isTooLong = index > 0 && total + length / 2 > budget;
    total += length;
    return isTooLong;
  });
  return under < 0 ? paragraphs.length : under;
}

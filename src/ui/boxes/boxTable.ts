import type { BoxType } from '@/model/chapters/contentBoxTypes';
import type { ContentBox } from '@/model/models/ContentBox';
import type { BoxRow } from './BoxRow';
import { newerBoxes } from './newerBoxes';
import { olderBoxes } from './olderBoxes';

/** A kind of box without a row doesn't compile. */
const boxTable: Record<BoxType, BoxRow> = { ...olderBoxes, ...newerBoxes };
const isKnown = (type: string): type is BoxType => Object.hasOwn(boxTable, type);

/** A kind that is newer than this app is drawn as an older one. Which one depends on whether the box has exercises. */
export function getBoxRow(box: ContentBox): BoxRow & { type: BoxType } {
  const standIn = box.boxHasExerciseCell() ? 'read_and_analyze' : 'complementary_reading';
  const type = isKnown(box.type) ? box.type : standIn;
  return { type, ...boxTable[type] };
}

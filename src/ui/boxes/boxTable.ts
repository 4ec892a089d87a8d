import type { BoxType } from '@/model/chapters/contentBoxTypes';
import type { BoxRow } from './BoxRow';
import { newerBoxes } from './newerBoxes';
import { PlainFrame } from './PlainFrame';

const boxTable: Partial<Record<BoxType, BoxRow>> = { ...newerBoxes, basic: { Frame: PlainFrame } };
const rows: ReadonlyMap<string, BoxRow> = new Map(Object.entries(boxTable));

/** Any other kind is a plain box. */
export function getBoxRow(type: string): BoxRow & { type: BoxType } {
  const row = rows.get(type);
  return row ? { type: type as BoxType, ...row } : { type: 'basic', Frame: PlainFrame };
}

import type { ContentBox } from '../models/ContentBox';

/** Each function is true for what the reader does not see. */
export interface ContentRestrictions {
  card(type: string): boolean;
  cell(type: string): boolean;
  /** Also true for a box of which nothing would be left. */
  box(box: Pick<ContentBox, 'type' | 'cells'>): boolean;
  contentType(name: string): boolean;
}

const nothing = { cardTypes: [], boxTypes: [], cellTypes: [], otherTypes: [] };

/** What is for teachers alone, and so hidden from readers of these roles. */
const hidden = new Map<string, Record<'cardTypes' | 'boxTypes' | 'cellTypes' | 'otherTypes', string[]>>([
  [
    'student',
    {
      cardTypes: [],
      boxTypes: ['extra_activity', 'teacher_tip'],
      cellTypes: ['TeacherTipCell', 'TeacherExclusiveKahootCell'],
      otherTypes: ['bonus_exercise'],
    },
  ],
]);

/** Makes new functions at each call. Keep them while the role stays the same, or every box is drawn again. */
export function getContentRestrictions(role?: string | null): ContentRestrictions {
  const { cardTypes, boxTypes, cellTypes, otherTypes } = hidden.get(role ?? '') ?? nothing;
  const all = [cardTypes, boxTypes, cellTypes, otherTypes].flat();
  return {
    card: (type) => cardTypes.includes(type),
    cell: (type) => cellTypes.includes(type),
    box: ({ type, cells }) => boxTypes.includes(type) || cells.every((cell) => cellTypes.includes(cell.type)),
    contentType: (name) => all.includes(name),
  };
}

export const defaultRestrictions = getContentRestrictions();

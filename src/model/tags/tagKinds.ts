/**
 * Ids that tags carry in `kindId` to tell their kind.
 */
export const unitTagKind = '5161731424780288';
export const yearTagKind = '5638404075159552';
export const schoolClassTagKind = '5094953273262080';
export const shiftTagKind = '6247911474069504';

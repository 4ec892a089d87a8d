/** The kit draws its own focus; browsers would add a line around it. */
export const noBrowserOutline = { outlineStyle: 'solid', outlineWidth: 0 } as const;

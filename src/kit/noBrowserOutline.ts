/** For buttons and fields that show by themselves that they have the focus: browsers would add a line around them. */
export const noBrowserOutline = { outlineStyle: 'solid', outlineWidth: 0 } as const;

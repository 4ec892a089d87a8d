/** `newScale` is one of `fontScales`. */
export const changeFontScale = (newScale: number) => ({ type: 'CHANGE_FONT_SCALE', newScale }) as const;

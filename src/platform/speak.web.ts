/** The page's live regions speak. */
export const speak = (_: string): void => undefined;

/** Tests need no fonts: they measure no text. */
export const load = async (_files: Record<string, number>): Promise<void> => undefined;

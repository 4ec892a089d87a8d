/** Needless in browsers: there, screen readers read live regions aloud by themselves. */
export const speak = (_: string): void => undefined;

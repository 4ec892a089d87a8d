import type { BoxFrameProps } from './BoxRow';

/** The cells one below the other, and nothing around them. */
export const PlainFrame = ({ children }: BoxFrameProps) => children;

import type { ComponentType } from 'react';
import type { GlyphProps } from './BoxRow';

type IconFont<Name extends string> = ComponentType<GlyphProps & { name: Name }>;

/** One letter of an icon font. */
export const createGlyph =
  <Name extends string>(Font: IconFont<Name>, name: NoInfer<Name>, ownSize?: number) =>
  ({ size, ...props }: GlyphProps) => <Font {...props} size={ownSize ?? size} name={name} />;

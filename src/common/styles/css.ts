import { mapValues } from 'es-toolkit';

type Style = { android?: object; ios?: object; web?: object };
type ToClassName = (...styles: (object | false | null | undefined)[]) => string;

/** Phones have no class names, and the browser draws the phone app: no style gets one. */
const toClassName: ToClassName = () => '';

export const css = Object.assign(toClassName, {
  /** Takes styles as phones write them. */
  fromRN: toClassName,
  /** The name of the animation. */
  keyframes: (name: string | object, _frames?: object) => (typeof name === 'string' ? name : 'anim'),
});
export const classnames = css;
export const reset = () => {};

/** Class names in place of styles. */
export const StyleSheet = {
  create<Name extends string>(styles: Record<Name, Style>, getClassName: ToClassName = css): Record<Name, string> {
    // The toolkit gives phones a `window` too: screens that they share with the page may call this.
    if (typeof window === 'undefined') {
      throw new Error('@vantel/css should only be used directly in web. Shared components take `styleSheet` instead.');
    }
    return mapValues(styles, ({ android: _, ios: __, web, ...style }) => getClassName({ ...style, ...web }));
  },
};

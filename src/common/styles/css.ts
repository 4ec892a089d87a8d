import { mapValues } from 'es-toolkit';

type Style = { android?: object; ios?: object; web?: object };
type ToClassName = (...styles: (object | false | null | undefined)[]) => string;

/** Always empty: phones have no class names, and in browsers React Native for Web makes its own. */
const toClassName: ToClassName = () => '';

export const css = Object.assign(toClassName, {
  /** For styles in the form of React Native. */
  fromRN: toClassName,
  /** Gives the name of the animation. */
  keyframes: (name: string | object, _frames?: object) => (typeof name === 'string' ? name : 'anim'),
});
export const classnames = css;
export const reset = () => {};

/** Gives class names in place of styles. */
export const StyleSheet = {
  create<Name extends string>(styles: Record<Name, Style>, getClassName: ToClassName = css): Record<Name, string> {
    // Fails without a `window`, as in Node. React Native gives phones one: screens shared with browsers may call this.
    if (typeof window === 'undefined') {
      throw new Error('@vantel/css should only be used directly in web. Shared components take `styleSheet` instead.');
    }
    return mapValues(styles, ({ android: _, ios: __, web, ...style }) => getClassName({ ...style, ...web }));
  },
};

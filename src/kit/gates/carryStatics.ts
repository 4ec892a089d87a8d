/** React reads these from a component. The wrapper has its own, so those of the screen are not copied. */
const ownKeys = new Set(['$$typeof', 'compare', 'defaultProps', 'displayName', 'propTypes', 'render', 'type']);

/** Gives a wrapper a name, and all that the wrapped screen declares of itself, such as its orientations. */
export function carryStatics<Wrapper extends object>(
  wrapper: Wrapper,
  component: { displayName?: string; name?: string },
  wrapperName: string,
): Wrapper {
  const statics = Object.entries(component).filter(([key]) => !ownKeys.has(key));
  const displayName = `${wrapperName}(${component.displayName || component.name})`;
  return Object.assign(wrapper, Object.fromEntries(statics), { displayName });
}

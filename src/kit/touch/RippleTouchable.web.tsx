import { type FocusEvent, Pressable } from 'react-native';
import { HitSlop } from './HitSlop';
import type { RippleTouchableProps } from './RippleTouchable';

/** In browsers there is no ripple. As on Android, the child becomes the touchable, without a box around it. */
export function RippleTouchable({
  children,
  activeOpacity,
  useForeground: _,
  fades: __,
  hitSlop,
  ...touch
}: RippleTouchableProps) {
  const { style, onFocus, children: content, ...view } = children.props;
  const own = Object.fromEntries(Object.entries(touch).filter(([, value]) => value !== undefined));
  return (
    <Pressable
      {...view}
      {...own}
      onFocus={(event) => isFromKeyboard(event) && onFocus?.(event)}
      style={({ pressed }) => [style, pressed && { opacity: activeOpacity }]}
    >
      <HitSlop around={hitSlop} style={style} />
      {content}
    </Pressable>
  );
}

/** Whether a key brought the focus. In a browser a click brings it, too; a tap on a phone doesn't. */
const isFromKeyboard = ({ target }: FocusEvent) => target instanceof Element && target.matches(':focus-visible');
